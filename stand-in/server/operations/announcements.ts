import type { Announcement } from "@/core/records/announcement"

/** Empty until a test sets some. */
export const announcements = () => ({ served: [] as Announcement[] })
