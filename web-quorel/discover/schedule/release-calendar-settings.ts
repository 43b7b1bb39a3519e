import type { ListStatus } from "@/core/records/list-entry"
import { storedAtom } from "@/core/state/stored-atom"

export interface ReleaseCalendarParams {
    /** Marks and dims the episodes that the user has watched. */
    indicateWatchedEpisodes: boolean
    /** Of the user's own schedule, only media with these are shown. */
    listStatuses: ListStatus[]
}

export const releaseCalendarParamsAtom = storedAtom<ReleaseCalendarParams>("tov-release-calendar-params", {
    indicateWatchedEpisodes: true,
    listStatuses: ["PLANNING", "CURRENT", "COMPLETED", "PAUSED"],
})

/** Leaves each day with the picture of its first airing. */
export const calendarDisableAnimationsAtom = storedAtom("tov-calendar-disable-animations", false)
