import type { Announcement } from "@/core/records/announcement"

/** The announcements that clients receive. Empty until a test sets some. */
export const announcements = () => ({ served: [] as Announcement[] })
