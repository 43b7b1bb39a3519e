/*
 * Ties dialogs and a button from other folders to the explorer without importing their code
 * statically. Each import() sits inside a function, so its module is requested when that function
 * is called, and then() picks the named export.
 */
import type { UnknownGroup, UnmatchedGroup } from "@/core/records/library-collection"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { dialogSlot, place } from "@/ui/layout/place"
import { unknownMediaManagerOpenAtom, unmatchedFileManagerOpenAtom } from "../matching/manager-state"
import { superUpdateModalOpenAtom } from "./explorer-state"

export const UnmatchedFileManager = dialogSlot<{ unmatchedGroups: UnmatchedGroup[] }>(
    unmatchedFileManagerOpenAtom,
    () => import("../matching/unmatched-file-manager").then((module) => module.UnmatchedFileManager),
)
export const UnknownMediaManager = dialogSlot<{ unknownGroups: UnknownGroup[]; onActionComplete?: () => void }>(
    unknownMediaManagerOpenAtom,
    () => import("../matching/unknown-media-manager").then((module) => module.UnknownMediaManager),
)

/** A button that opens a dialog for renaming the selected files and editing their metadata. */
export const SuperUpdateButton = place<{ fileNodes: LibraryExplorerNode[] }>(() =>
    import("../super-update/super-update-button").then((module) => module.SuperUpdateButton),
)
/**
 * Uses the same atom that keeps the selected paths alive in the explorer, so the selection lasts
 * as long as this modal is open.
 */
export const SuperUpdateModal = dialogSlot<{ fileNodes: LibraryExplorerNode[] }>(superUpdateModalOpenAtom, () =>
    import("../super-update/super-update-modal").then((module) => module.SuperUpdateModal),
)
