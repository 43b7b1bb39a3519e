/*
 * Loads the explorer's file tree, passing `refreshOutdatedFileTree` as `waitFor` so that an
 * outdated tree is refreshed before it's read.
 */
import type { LibraryExplorerFileTree } from "../records/library-explorer"
import { refreshOutdatedFileTree } from "./file-tree-refresh"
import { query } from "./hook-factories"

export const useGetLibraryExplorerFileTree = query(
    "LIBRARY_EXPLORER",
    "GetLibraryExplorerFileTree",
).returns<LibraryExplorerFileTree>({ waitFor: refreshOutdatedFileTree })
