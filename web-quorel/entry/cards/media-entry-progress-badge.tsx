import type { ReactNode } from "react"
import { Badge } from "@/ui/feedback/badge"

export interface MediaEntryProgressBadgeProps {
    /** Number of episodes watched or chapters read. */
    progress?: number | null
    progressTotal?: number | null
    /** Shows the progress even if it is 0. */
    forceShowProgress?: boolean
    /** Shows "/-" if the total is unknown. */
    forceShowTotal?: boolean
    /** Displayed above the progress. */
    top?: ReactNode
}

/** Each line has its own padding, so that a badge without lines takes no space. */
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
