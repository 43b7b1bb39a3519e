import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { hasHiddenMedia, isFolder, type ListedMedia } from "./explorer-tree"

/** Counts of the files under a node. All but `all` leave out what the user ignores. */
export interface FilesSummary {
    all: number
    live: number
    /** No scan has seen them yet. */
    unscanned: number
    matched: number
    /** Matched to a media that is in none of the user's lists. */
    hidden: number
    unlocked: number
    unlockedMatched: number
}

const NO_FILES: FilesSummary = {
    all: 0,
    live: 0,
    unscanned: 0,
    matched: 0,
    hidden: 0,
    unlocked: 0,
    unlockedMatched: 0,
}

export type FilesSummaries = ReadonlyMap<LibraryExplorerNode, FilesSummary>

export const summaryOf = (summaries: FilesSummaries, node: LibraryExplorerNode) => summaries.get(node) ?? NO_FILES

/** Of each folder, in one walk through the tree. */
export function summarizeFiles(root: LibraryExplorerNode | null | undefined, media: ListedMedia): FilesSummaries {
    const summaries = new Map<LibraryExplorerNode, FilesSummary>()

    function summarize(folder: LibraryExplorerNode): FilesSummary {
        const sum = { ...NO_FILES }
        for (const child of folder.children ?? []) {
            if (isFolder(child)) add(sum, summarize(child))
            else addFile(sum, child, media)
        }
        summaries.set(folder, sum)
        return sum
    }

    if (root) summarize(root)
    return summaries
}

function add(sum: FilesSummary, part: FilesSummary) {
    for (const name of Object.keys(NO_FILES) as (keyof FilesSummary)[]) sum[name] += part[name]
}

function addFile(sum: FilesSummary, { localFile }: LibraryExplorerNode, media: ListedMedia) {
    sum.all++
    if (localFile?.ignored) return
    sum.live++
    if (!localFile) {
        sum.unscanned++
        return
    }
    if (!localFile.locked) sum.unlocked++
    if (!localFile.mediaId) return
    sum.matched++
    if (!localFile.locked) sum.unlockedMatched++
    if (hasHiddenMedia(localFile, media)) sum.hidden++
}
