/*
 * Shows the user's own data about a media: score and progress as badges, and the list status with
 * the number of repeats. Both components accept missing data, but the progress badge is displayed
 * regardless, while the status disappears.
 */
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import { capitalizeWord } from "@/entry/media/media-labels"
import { UserScore } from "@/entry/media/media-score"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { Tooltip } from "@/ui/overlays/tooltip"

interface MediaPageHeaderListBadgesProps {
    score?: number | null
    progress?: number | null
    progressTotal?: number | null
}

export function MediaPageHeaderListBadges({ score, progress, progressTotal }: MediaPageHeaderListBadgesProps) {
    // The check for a progress above 0 matters when both values are 0 or missing. They would be
    // equal, and an entry that wasn't started would look complete. The total is faint until the
    // entry is complete: 6/13 is faded, 12/12 isn't.
    const isComplete = !!progress && progress === progressTotal
    return (
        <>
            <UserScore data-media-page-header-score-badge score={score} />
            <Badge
                data-media-page-header-progress-badge
                intent="unstyled"
                size="lg"
                className="gap-0 border-transparent bg-white/10"
            >
                <span data-media-page-header-progress-badge-progress>{progress || 0}</span>
                <span data-media-page-header-progress-total className={cn(!isComplete && "opacity-60")}>
                    /{progressTotal || "-"}
                </span>
            </Badge>
        </>
    )
}

/**
 * Just the current status and the repeats are worded differently for anime and manga. Other
 * statuses use their own name, so `COMPLETED` becomes "Completed" for both.
 */
const WORDS = {
    anime: { current: "Watching", again: "rewatch", severalTimes: "rewatches" },
    manga: { current: "Reading", again: "reread", severalTimes: "rereads" },
}

/** Shows on which of the user's lists the media is, and how often it was rewatched or reread. */
export function MediaPageHeaderListStatus({ listData, type }: { listData?: EntryListData | null; type: EntryType }) {
    const { status, repeat } = listData ?? {}
    // A repeat count is enough to render the line. With neither a status nor a count above 0,
    // there is no empty paragraph.
    if (!status && !repeat) return null
    const { current, again, severalTimes } = WORDS[type]
    return (
        <p data-media-page-header-entry-details-status className="flex items-center gap-2">
            {status === "CURRENT" ? current : capitalizeWord(status)}
            {!!repeat && (
                <Tooltip trigger={<Badge data-media-page-header-entry-details-repeating-badge>{repeat}</Badge>}>
                    {repeat} {repeat > 1 ? severalTimes : again}
                </Tooltip>
            )}
        </p>
    )
}
