import { useAtom } from "jotai"
import { useState } from "react"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { BottomSheet, BottomSheetContent } from "@/ui/overlays/bottom-sheet"
import { superUpdateModalOpenAtom } from "../explorer/explorer-state"
import { EMPTY_SUPER_UPDATE_DRAFT, SuperUpdateEditor } from "./super-update-editor"
import { useApplyChanges } from "./use-apply-changes"

/** Renames the selected files and corrects their episode data. What was entered stays until it has been applied. */
export function SuperUpdateModal({ fileNodes }: { fileNodes: LibraryExplorerNode[] }) {
    const [isOpen, setIsOpen] = useAtom(superUpdateModalOpenAtom)
    const [draft, setDraft] = useState(EMPTY_SUPER_UPDATE_DRAFT)
    const { applyChanges, isApplying, hasFailed, forgetFailure } = useApplyChanges(() => {
        setIsOpen(false)
        setDraft(EMPTY_SUPER_UPDATE_DRAFT)
    })

    function changeOpen(open: boolean) {
        setIsOpen(open)
        if (!open) forgetFailure()
    }
    return (
        <BottomSheet open={isOpen} onOpenChange={changeOpen}>
            <BottomSheetContent title="Super update" className="h-[92dvh]">
                <SuperUpdateEditor
                    fileNodes={fileNodes}
                    draft={draft}
                    onChange={setDraft}
                    isApplying={isApplying}
                    hasFailed={hasFailed}
                    onApply={applyChanges}
                />
            </BottomSheetContent>
        </BottomSheet>
    )
}
