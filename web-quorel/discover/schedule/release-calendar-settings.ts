import type { ListStatus } from "@/core/records/list-entry"
import { storedAtom } from "@/core/state/stored-atom"

export interface ReleaseCalendarParams {
    /** Whether watched episodes are marked and dimmed. */
    indicateWatchedEpisodes: boolean
    /** The user's own schedule only shows media with these statuses. */
    listStatuses: ListStatus[]
}

export const releaseCalendarParamsAtom = storedAtom<ReleaseCalendarParams>("tov-release-calendar-params", {
    indicateWatchedEpisodes: true,
    listStatuses: ["PLANNING", "CURRENT", "COMPLETED", "PAUSED"],
})

/** Whether to stop cycling through the images of a day's airings. */
export const calendarDisableAnimationsAtom = storedAtom("tov-calendar-disable-animations", false)
