import type { OpenUnion, Received } from "./received"

export type Announcement = Received<{
    id: string
    type: OpenUnion<"toast" | "dialog" | "banner">
    severity: OpenUnion<"info" | "warning" | "error" | "critical">
    title: string
    message: string
    actions: Received<{
        type: OpenUnion<"link">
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
