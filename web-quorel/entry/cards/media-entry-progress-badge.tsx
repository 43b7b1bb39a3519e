import type { ReactNode } from "react"
import { Badge } from "@/ui/feedback/badge"

export interface MediaEntryProgressBadgeProps {
    /** Episodes watched or chapters read. */
    progress?: number | null
    progressTotal?: number | null
    /** Also shows a progress of 0. */
    forceShowProgress?: boolean
    /** Shows "/-" while nobody knows the total. */
    forceShowTotal?: boolean
    /** A line above the progress. */
    top?: ReactNode
}

/** The padding belongs to the lines: a badge without one takes no room. */
const LINE = "px-2.5 py-0.5 empty:hidden"

export function MediaEntryProgressBadge({
    progress,
    progressTotal,
    forceShowProgress = false,
    forceShowTotal = false,
    top,
}: MediaEntryProgressBadgeProps) {
    return (
        <Badge
            data-media-entry-progress-badge
            intent="unstyled"
            size="lg"
            className="h-auto flex-col items-start gap-0 rounded-lg rounded-tl-none rounded-br-none border-none bg-[#0c0c0c]/80 p-0 text-white leading-5"
        >
            {top && (
                <span data-media-entry-progress-badge-top className={LINE}>
                    {top}
                </span>
            )}
            {(!!progress || forceShowProgress) && (
                <span
                    data-media-entry-progress-badge-progress
                    data-progress={progress ?? undefined}
                    data-progress-total={progressTotal ?? undefined}
                    data-force-show-total={forceShowTotal}
                    className={LINE}
                >
                    {progress || 0}
                    {(!!progressTotal || forceShowTotal) && (
                        <span data-media-entry-progress-badge-progress-total className="text-white/60">
                            /{progressTotal || "-"}
                        </span>
                    )}
                </span>
            )}
        </Badge>
    )
}
