/*
 * Draws the small icons that tell whether an episode is a finale or already watched, and decides
 * whether watched styling applies at all. The watched icon and the components that mute a title
 * share one hook, so both follow the same user setting.
 */
import { useAtomValue } from "jotai"
import { CircleCheck, Flag, type LucideProps } from "lucide-react"
import { cn } from "@/ui/foundation/class-names"
import type { ReleaseCalendarEvent } from "./calendar-days"
import { releaseCalendarParamsAtom } from "./release-calendar-settings"

/** Returns whether to mark the episode as watched. The user can disable these marks. */
export function useIsMarkedWatched({ isWatched }: ReleaseCalendarEvent): boolean {
    const { indicateWatchedEpisodes } = useAtomValue(releaseCalendarParamsAtom)
    return isWatched && indicateWatchedEpisodes
}

type EventMarkProps = LucideProps & { event: ReleaseCalendarEvent }

/** Marks a season finale that the user hasn't watched yet. */
export function FinaleMark({ event, className, ...rest }: EventMarkProps) {
    // Reads the event itself and not the user setting, so a watched finale gets no flag even while
    // watched marks are disabled.
    if (!event.isSeasonFinale || event.isWatched) return null
    return (
        <Flag
            {...rest}
            role="img"
            aria-label="Season finale"
            className={cn("size-3 shrink-0 fill-current text-orange-400", className)}
        />
    )
}

/**
 * Spreads the caller's props first, so role and label stay fixed while className is merged.
 */
export function WatchedMark({ event, className, ...rest }: EventMarkProps) {
    if (!useIsMarkedWatched(event)) return null
    return (
        <CircleCheck
            {...rest}
            role="img"
            aria-label="Watched"
            className={cn("size-3 shrink-0 text-brand", className)}
        />
    )
}
