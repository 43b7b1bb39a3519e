import { EllipsisVertical, Trash2 } from "lucide-react"
import { useDeleteAutoDownloaderRule } from "@/core/api/auto-downloader"
import { IconButton } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"

/** The server takes it for all rules of anime that have ended. */
const ENDED_RULES = -1

export function RemoveEndedRulesMenu() {
    const { mutate: remove, isPending } = useDeleteAutoDownloaderRule(ENDED_RULES)
    const confirmation = useConfirmationDialog({
        title: "Remove no longer airing media",
        description:
            "This action will remove all rules that no longer have media airing (finished). Are you sure you want to continue?",
        onConfirm: () => remove(),
    })
    return (
        <>
            <DropdownMenu
                align="end"
                trigger={<IconButton icon={<EllipsisVertical />} aria-label="More actions" intent="gray-basic" />}
            >
                <DropdownMenuItem className="text-red-300" disabled={isPending} onSelect={confirmation.open}>
                    <Trash2 />
                    Remove no longer airing media
                </DropdownMenuItem>
            </DropdownMenu>
            <ConfirmationDialog {...confirmation} />
        </>
    )
}
