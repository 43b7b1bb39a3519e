/*
 * Holds the state of the super update dialog and connects the editor to the code that sends the
 * changes. The draft, the shown selection and the last attempt are kept here, outside the sheet's
 * content, and passed down as props. The editor reports input through `onChange` and hands its
 * plan to `applyChanges`.
 */
import { useAtom, useAtomValue } from "jotai"
import { useState } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import { libraryExplorerSelectedPathsAtom, superUpdateModalOpenAtom } from "../explorer/explorer-state"
import { SuperUpdateEditor } from "./super-update-editor"
import { EMPTY_SUPER_UPDATE_DRAFT } from "./super-update-form"
import { useApplyChanges } from "./use-apply-changes"

/**
 * Renames the selected files and edits their metadata. If the dialog closes before the changes are applied, it keeps
 * the user's input.
 */
export function SuperUpdateModal({ fileNodes }: { fileNodes: LibraryExplorerNode[] }) {
    const [isOpen, setIsOpen] = useAtom(superUpdateModalOpenAtom)
    const selectedPaths = useAtomValue(libraryExplorerSelectedPathsAtom)
    // Keep showing the last selected files while the drawer slides out.
    const [shownPaths, setShownPaths] = useState(selectedPaths)
    // Setting state while rendering makes React render again at once, before the children show an
    // outdated selection. The comparison stops the loop, since both values are the same set the
    // next time.
    if (isOpen && shownPaths !== selectedPaths) setShownPaths(selectedPaths)
    const [draft, setDraft] = useState(EMPTY_SUPER_UPDATE_DRAFT)
    // Runs only after a successful request. After a failure the dialog stays open with its draft,
    // so the user can try again.
    const { applyChanges, isApplying, attempt } = useApplyChanges(() => {
        setIsOpen(false)
        setDraft(EMPTY_SUPER_UPDATE_DRAFT)
    })
    return (
        <BottomSheet open={isOpen} onOpenChange={setIsOpen}>
            <BottomSheetContent title="Super update" className="h-[92dvh]">
                <SuperUpdateEditor
                    fileNodes={fileNodes}
                    selectedPaths={shownPaths}
                    draft={draft}
                    onChange={setDraft}
                    isApplying={isApplying}
                    attempt={attempt}
                    onApply={applyChanges}
                />
            </BottomSheetContent>
        </BottomSheet>
    )
}
