import type { OrOther, Received } from "./received"

export type Announcement = Received<{
    id: string
    type: OrOther<"toast" | "dialog" | "banner">
    severity: OrOther<"info" | "warning" | "error" | "critical">
    title: string
    message: string
    actions: Received<{
        type: OrOther<"link">
        url: string
        label: string
    }>[]
    notDismissible: boolean
    /** Announcements with higher values come first. */
    priority: number
}>

export interface GetAnnouncementsRequest {
    platform: "quorel"
}
