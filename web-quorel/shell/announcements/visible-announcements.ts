import type { Announcement } from "@/core/records/announcement"

/** What the user hasn't dismissed, or can't, with the most important first. */
export function selectVisibleAnnouncements(announcements: Announcement[], dismissedIds: string[]): Announcement[] {
    return announcements
        .filter(({ id, notDismissible }) => notDismissible || !dismissedIds.includes(id ?? ""))
        .toSorted((one, other) => (other.priority ?? 0) - (one.priority ?? 0))
}
