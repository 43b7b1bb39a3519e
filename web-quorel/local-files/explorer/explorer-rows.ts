import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import {
    hasName,
    isFolder,
    type LibraryExplorerFilter,
    type ListedMedia,
    nodeMatchesExplorerFilter,
} from "./explorer-tree"
import type { SummaryOf } from "./files-summary"

export interface LibraryExplorerRow {
    node: LibraryExplorerNode
    /** Depth in the tree. The root has level 0. */
    level: number
    index: number
}

/**
 * Returns the tree's rows from top to bottom, taking into account the expanded folders, the search and the filter.
 * `searchText` must be normalized with `toComparable`.
 */
export function flattenLibraryExplorerTree(
    media: ListedMedia,
    root: LibraryExplorerNode,
    expandedPaths: ReadonlySet<string>,
    searchText: string,
    filter: LibraryExplorerFilter | undefined,
    summarizeMatching: SummaryOf,
): LibraryExplorerRow[] {
    const rows: LibraryExplorerRow[] = []

    function isListed(node: LibraryExplorerNode): boolean {
        if (!isFolder(node)) return hasName(node, searchText) && nodeMatchesExplorerFilter(media, node, filter)
        const { files, folders } = summarizeMatching(node)
        return files.length > 0 || folders > 0
    }

    function addRows(node: LibraryExplorerNode, level: number) {
        if (!isListed(node)) return
        rows.push({ node, level, index: rows.length })
        if (expandedPaths.has(node.path ?? "")) for (const child of node.children ?? []) addRows(child, level + 1)
    }

    addRows(root, 0)
    return rows
}
