import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import {
    hasHiddenMedia,
    hasName,
    isFolder,
    isFoundByName,
    type LibraryExplorerFilter,
    type ListedMedia,
    nodeMatchesExplorerFilter,
} from "./explorer-tree"

/** Describes a folder's files, or a single file. Ignored files are in `files`, but aren't counted. */
export interface FilesSummary {
    files: LibraryExplorerNode[]
    /** Number of folders whose names match the search. 0 if a filter is set, because filters match only files. */
    folders: number
    /** Number of files that aren't ignored. */
    live: number
    unscanned: number
    matched: number
    /** Number of files whose media is in none of the user's lists. */
    hidden: number
    unlocked: number
    unlockedMatched: number
}

const NO_COUNTS: Omit<FilesSummary, "files"> = {
    folders: 0,
    live: 0,
    unscanned: 0,
    matched: 0,
    hidden: 0,
    unlocked: 0,
    unlockedMatched: 0,
}

export type SummaryOf = (node: LibraryExplorerNode) => FilesSummary

/**
 * Returns a function that summarizes the files under a node that match the filter and the search. If a folder's name
 * matches the search, all files in the folder match, unless the folder is above the node. `searchText` must be
 * normalized with `toComparable`.
 */
export function summarizeFiles(
    root: LibraryExplorerNode,
    media: ListedMedia,
    searchText = "",
    filter?: LibraryExplorerFilter,
): SummaryOf {
    const summaries = new Map<LibraryExplorerNode, FilesSummary>()

    /**
     * `others` are the files that don't match the search. A parent folder whose name matches includes them in its
     * summary.
     */
    function summarize(folder: LibraryExplorerNode): { found: FilesSummary; others: FilesSummary } {
        const found = createSummary()
        const others = isFoundByName(folder, searchText) ? found : createSummary()
        for (const child of folder.children ?? []) {
            if (isFolder(child)) {
                const part = summarize(child)
                add(found, part.found)
                add(others, part.others)
            } else if (nodeMatchesExplorerFilter(media, child, filter)) {
                addFile(others === found || isFoundByName(child, searchText) ? found : others, child, media)
            }
        }
        if (!filter && hasName(folder, searchText)) found.folders++
        summaries.set(folder, found)
        return { found, others: others === found ? createSummary() : others }
    }

    summarize(root)
    return (node) => summaries.get(node) ?? addFile(createSummary(), node, media)
}

const createSummary = (): FilesSummary => ({ files: [], ...NO_COUNTS })

function add(sum: FilesSummary, part: FilesSummary) {
    for (const file of part.files) sum.files.push(file)
    for (const name of Object.keys(NO_COUNTS) as (keyof typeof NO_COUNTS)[]) sum[name] += part[name]
}

function addFile(sum: FilesSummary, file: LibraryExplorerNode, media: ListedMedia): FilesSummary {
    const { localFile } = file
    sum.files.push(file)
    if (localFile?.ignored) return sum
    sum.live++
    if (!localFile) {
        sum.unscanned++
        return sum
    }
    if (!localFile.locked) sum.unlocked++
    if (!localFile.mediaId) return sum
    sum.matched++
    if (!localFile.locked) sum.unlockedMatched++
    if (hasHiddenMedia(localFile, media)) sum.hidden++
    return sum
}
