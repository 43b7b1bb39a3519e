import type { Announcement } from "@/core/records/announcement"

/** None, until a test sets them. */
export const announcements = () => ({ served: [] as Announcement[] })
