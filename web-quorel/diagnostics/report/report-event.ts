export type ReportEventKind =
    "click" | "network" | "console" | "query" | "navigation" | "server" | "websocket" | "screenshot"

export const REPORT_EVENT_KINDS: { kind: ReportEventKind; label: string }[] = [
    { kind: "click", label: "Clicks" },
    { kind: "network", label: "Network" },
    { kind: "console", label: "Console" },
    { kind: "query", label: "Queries" },
    { kind: "navigation", label: "Nav" },
    { kind: "server", label: "Server" },
    { kind: "websocket", label: "WebSocket" },
    { kind: "screenshot", label: "Screenshots" },
]

export const ALL_REPORT_EVENT_KINDS = REPORT_EVENT_KINDS.map(({ kind }) => kind)

export type ReportLevel = "error" | "warn" | "info" | "debug"

/** Something that happened while the report was recorded. */
export interface ReportTimelineEvent {
    id: number
    type: ReportEventKind
    /** Unix milliseconds; absent when the report has no time that can be read. */
    timestamp?: number
    pageUrl?: string | null
    summary: string
    level: ReportLevel
    /** What the report says of it. */
    raw: object
}

export function readTime(text: string | null | undefined): number | undefined {
    const time = text ? Date.parse(text) : Number.NaN
    return Number.isNaN(time) ? undefined : time
}
