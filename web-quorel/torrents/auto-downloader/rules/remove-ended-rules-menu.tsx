import { EllipsisVertical, Trash2 } from "lucide-react"
import { useDeleteAutoDownloaderRule, useGetAutoDownloaderRules } from "@/core/api/auto-downloader"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { useAnilistAnimeMediaList } from "@/core/state/anilist-anime-collection"
import { IconButton } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { SubjectNames } from "@/ui/overlays/subject-names"

/** Deleting this rule ID deletes the rules of all ended anime. */
const ENDED_RULES = -1

export function RemoveEndedRulesMenu() {
    const { mutate: remove, isPending } = useDeleteAutoDownloaderRule(ENDED_RULES)
    const endedRules = useEndedRules()
    const confirmation = useConfirmationDialog({
        title: "Remove no longer airing media",
        description:
            "This action will remove all rules that no longer have media airing (finished). Are you sure you want to continue?",
        subject: <SubjectNames names={endedRules.map(({ comparisonTitle }) => comparisonTitle)} />,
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

/**
 * Returns the rules of ended anime in the user's lists. The server may also delete rules of ended anime that are no
 * longer in the lists.
 */
function useEndedRules(): AutoDownloaderRule[] {
    const { data: rules } = useGetAutoDownloaderRules()
    const endedMedia = useAnilistAnimeMediaList()?.filter(({ status }) => status === "FINISHED")
    const endedIds = new Set(endedMedia?.map(({ id }) => id))
    return rules?.filter(({ mediaId }) => endedIds.has(mediaId)) ?? []
}
