import type { UnknownGroup, UnmatchedGroup } from "@/core/records/library-collection"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { place } from "@/ui/layout/place"

export const UnmatchedFileManager = place<{ unmatchedGroups: UnmatchedGroup[] }>()
export const UnknownMediaManager = place<{ unknownGroups: UnknownGroup[]; onActionComplete?: () => void }>()

/** Rename and correct many files at once. */
export const SuperUpdateButton = place<{ fileNodes: LibraryExplorerNode[] }>()
export const SuperUpdateModal = place<{ fileNodes: LibraryExplorerNode[] }>()
