import { toComparable } from "@/core/browser/comparable-text"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"

export type LibraryExplorerFilter = "UNMATCHED" | "UNLOCKED" | "IGNORED" | "UNKNOWN_MEDIA"

/** The media in the user's lists, by ID. */
export type ListedMedia = Pick<ReadonlyMap<number, AnimeMedia>, "get" | "has">

const FILTERS: Record<LibraryExplorerFilter, (file: LocalFile, media: ListedMedia) => boolean> = {
    UNMATCHED: (file) => !file.mediaId && !file.ignored,
    UNLOCKED: (file) => !!file.mediaId && !file.locked && !file.ignored,
    IGNORED: (file) => !!file.ignored,
    UNKNOWN_MEDIA: (file, media) => hasHiddenMedia(file, media) && !file.ignored,
}

const ROOT_NAME = "root"

export const isFolder = (node: LibraryExplorerNode) => node.kind === "directory"

export function getShownName({ name }: LibraryExplorerNode): string {
    return name === ROOT_NAME ? "Anime Libraries" : (name ?? "")
}

export function getMediaIds({ mediaIds, localFile }: LibraryExplorerNode): number[] {
    return mediaIds ?? (localFile?.mediaId ? [localFile.mediaId] : [])
}

export const hasHiddenMedia = ({ mediaId }: LocalFile, media: ListedMedia) => !!mediaId && !media.has(mediaId)

export const nodeMatchesExplorerFilter = (
    media: ListedMedia,
    { localFile }: LibraryExplorerNode,
    filter: LibraryExplorerFilter | undefined,
) => !filter || (!!localFile && FILTERS[filter](localFile, media))

export function hasName({ name }: LibraryExplorerNode, searchText: string): boolean {
    return !searchText || toComparable(name).includes(searchText)
}

/** Like `hasName`, but only an empty search text matches the root, because the root's name isn't displayed. */
export function isFoundByName(node: LibraryExplorerNode, searchText: string): boolean {
    return hasName(node, searchText) && (!searchText || node.name !== ROOT_NAME)
}

export const pathsOf = (nodes: LibraryExplorerNode[]) => nodes.map(({ path }) => path ?? "")

/** Groups the files by folder. Leaves out ignored and unscanned ones. */
export function groupLiveFiles(
    folder: LibraryExplorerNode,
    files: ReadonlySet<LibraryExplorerNode>,
): LibraryExplorerNode[][] {
    const children = folder.children ?? []
    const own = children.filter((child) => files.has(child) && child.localFile && !child.localFile.ignored)
    const others = children.filter(isFolder).flatMap((child) => groupLiveFiles(child, files))
    return own.length > 0 ? [own, ...others] : others
}

/** Returns the nodes from the root down to the one with this path, ignoring letter case. */
export function findNodePath(path: string, root: LibraryExplorerNode): LibraryExplorerNode[] | undefined {
    if (toComparable(root.path) === toComparable(path)) return [root]
    for (const child of root.children ?? []) {
        const way = findNodePath(path, child)
        if (way) return [root, ...way]
    }
    return undefined
}

/** Collapsing a folder also collapses its subfolders. */
export function toggleExpanded(expandedPaths: ReadonlySet<string>, path: string): ReadonlySet<string> {
    if (!expandedPaths.has(path)) return new Set([...expandedPaths, path])
    return new Set([...expandedPaths].filter((other) => other !== path && !other.startsWith(`${path}/`)))
}
