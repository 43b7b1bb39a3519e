import type { UnknownGroup, UnmatchedGroup } from "@/core/records/library-collection"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { dialogPlace, place } from "@/ui/layout/place"
import { unknownMediaManagerOpenAtom, unmatchedFileManagerOpenAtom } from "../matching/manager-state"

export const UnmatchedFileManager = dialogPlace<{ unmatchedGroups: UnmatchedGroup[] }>(
    unmatchedFileManagerOpenAtom,
    () => import("../matching/unmatched-file-manager").then((module) => module.UnmatchedFileManager),
)
export const UnknownMediaManager = dialogPlace<{ unknownGroups: UnknownGroup[]; onActionComplete?: () => void }>(
    unknownMediaManagerOpenAtom,
    () => import("../matching/unknown-media-manager").then((module) => module.UnknownMediaManager),
)

/** Rename and correct many files at once. */
export const SuperUpdateButton = place<{ fileNodes: LibraryExplorerNode[] }>()
export const SuperUpdateModal = place<{ fileNodes: LibraryExplorerNode[] }>()
