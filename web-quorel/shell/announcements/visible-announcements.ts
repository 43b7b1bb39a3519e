import type { Announcement } from "@/core/records/announcement"

/** Returns the announcements to show, most important first. Those that can't be dismissed are always included. */
export function selectVisibleAnnouncements(announcements: Announcement[], dismissedIds: string[]): Announcement[] {
    return announcements
        .filter(({ id, notDismissible }) => notDismissible || !dismissedIds.includes(id ?? ""))
        .toSorted((one, other) => (other.priority ?? 0) - (one.priority ?? 0))
}
