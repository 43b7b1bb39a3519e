import { toComparable } from "@/core/browser/comparable-text"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"

export type LibraryExplorerFilter = "UNMATCHED" | "UNLOCKED" | "IGNORED" | "UNKNOWN_MEDIA"

/** The media of the user's lists, by id. */
export type ListedMedia = Pick<ReadonlyMap<number, AnimeMedia>, "get" | "has">

export interface LibraryExplorerRow {
    node: LibraryExplorerNode
    /** The root has 0. */
    level: number
    /** Among the rows. */
    index: number
}

const FILTERS: Record<LibraryExplorerFilter, (file: LocalFile, media: ListedMedia) => boolean> = {
    UNMATCHED: (file) => !file.mediaId && !file.ignored,
    UNLOCKED: (file) => !!file.mediaId && !file.locked && !file.ignored,
    IGNORED: (file) => !!file.ignored,
    UNKNOWN_MEDIA: (file, media) => hasHiddenMedia(file, media) && !file.ignored,
}

export const isFolder = (node: LibraryExplorerNode) => node.kind === "directory"

export function getShownName({ name }: LibraryExplorerNode): string {
    return name === "root" ? "Anime Libraries" : (name ?? "")
}

export function getMediaIds({ mediaIds, localFile }: LibraryExplorerNode): number[] {
    return mediaIds ?? (localFile?.mediaId ? [localFile.mediaId] : [])
}

export const hasHiddenMedia = ({ mediaId }: LocalFile, media: ListedMedia) => !!mediaId && !media.has(mediaId)

/** A folder passes with any file under it. */
export function nodeMatchesExplorerFilter(
    media: ListedMedia,
    node: LibraryExplorerNode,
    filter: LibraryExplorerFilter | undefined,
): boolean {
    if (!filter) return true
    if (isFolder(node)) return !!node.children?.some((child) => nodeMatchesExplorerFilter(media, child, filter))
    return !!node.localFile && FILTERS[filter](node.localFile, media)
}

/** What the tree shows, from top to bottom. The search text is prepared by `toComparable`. */
export function flattenLibraryExplorerTree(
    media: ListedMedia,
    root: LibraryExplorerNode | null | undefined,
    expandedPaths: ReadonlySet<string>,
    searchText: string,
    filter: LibraryExplorerFilter | undefined,
): LibraryExplorerRow[] {
    const rows: LibraryExplorerRow[] = []

    function addRows(node: LibraryExplorerNode, level: number) {
        const children = (node.children ?? []).filter(
            (child) => holdsName(child, searchText) && nodeMatchesExplorerFilter(media, child, filter),
        )
        if (children.length === 0 && !hasName(node, searchText)) return
        rows.push({ node, level, index: rows.length })
        if (expandedPaths.has(node.path ?? "")) for (const child of children) addRows(child, level + 1)
    }

    if (root && nodeMatchesExplorerFilter(media, root, filter)) addRows(root, 0)
    return rows
}

function hasName({ name }: LibraryExplorerNode, searchText: string): boolean {
    return !searchText || toComparable(name).includes(searchText)
}

function holdsName(node: LibraryExplorerNode, searchText: string): boolean {
    return hasName(node, searchText) || !!node.children?.some((child) => holdsName(child, searchText))
}

/** Every file under the node, or the file that it is. */
export function collectFileNodes(node: LibraryExplorerNode | null | undefined): LibraryExplorerNode[] {
    const files: LibraryExplorerNode[] = []
    function collect(each: LibraryExplorerNode) {
        if (isFolder(each)) each.children?.forEach(collect)
        else files.push(each)
    }
    if (node) collect(node)
    return files
}

/** The files that aren't ignored: those of each folder by themselves. */
export function collectLiveFilesByFolder(folder: LibraryExplorerNode): LibraryExplorerNode[][] {
    const children = folder.children ?? []
    const own = children.filter(({ localFile }) => localFile && !localFile.ignored)
    return [...(own.length > 0 ? [own] : []), ...children.filter(isFolder).flatMap(collectLiveFilesByFolder)]
}

export function collectFilePaths(node: LibraryExplorerNode | null | undefined): string[] {
    return collectFileNodes(node).map(({ path }) => path ?? "")
}

/**
 * The files that a tick at the node means: those that pass the filter, and of which the search has found the name or
 * that of a folder they lie in. Nobody acts on files that they have filtered out.
 */
export function collectFoundFilePaths(
    media: ListedMedia,
    node: LibraryExplorerNode,
    searchText: string,
    filter: LibraryExplorerFilter | undefined,
): string[] {
    const paths: string[] = []
    function collect(each: LibraryExplorerNode, isFolderFound: boolean) {
        const isFound = isFolderFound || hasName(each, searchText)
        if (isFolder(each)) for (const child of each.children ?? []) collect(child, isFound)
        else if (isFound && nodeMatchesExplorerFilter(media, each, filter)) paths.push(each.path ?? "")
    }
    collect(node, false)
    return paths
}

/** The way from the root to the first node with this path. */
export function findWayTo(path: string, root: LibraryExplorerNode): LibraryExplorerNode[] | undefined {
    if (toComparable(root.path) === toComparable(path)) return [root]
    for (const child of root.children ?? []) {
        const way = findWayTo(path, child)
        if (way) return [root, ...way]
    }
    return undefined
}

/** A folder closes together with those under it. */
export function toggleExpanded(expandedPaths: ReadonlySet<string>, path: string): ReadonlySet<string> {
    if (!expandedPaths.has(path)) return new Set([...expandedPaths, path])
    return new Set([...expandedPaths].filter((other) => other !== path && !other.startsWith(`${path}/`)))
}
