import type { Announcement } from "@/core/records/announcement"
import { AnnouncementBanners } from "./announcement-banners"
import { AnnouncementDialog } from "./announcement-dialog"
import { useAnnouncementToasts } from "./use-announcement-toasts"

export interface AnnouncementViewsProps {
    /** Sorted by priority, with the most important first. */
    announcements: Announcement[]
    onDismiss: (announcement: Announcement) => void
}

export function AnnouncementViews({ announcements, onDismiss }: AnnouncementViewsProps) {
    const select = (kind: Announcement["type"]) => announcements.filter(({ type }) => type === kind)
    useAnnouncementToasts(select("toast"), onDismiss)

    // Show one dialog at a time. The next one appears when the user closes the first.
    const [dialog] = select("dialog")
    return (
        <>
            <AnnouncementBanners banners={select("banner")} onDismiss={onDismiss} />
            {dialog && <AnnouncementDialog key={dialog.id} dialog={dialog} onDismiss={onDismiss} />}
        </>
    )
}
