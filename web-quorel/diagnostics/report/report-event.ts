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

export interface ReportTimelineEvent {
    id: number
    type: ReportEventKind
    /** Unix time in ms. Undefined if the event has no valid time. */
    timestamp?: number
    pageUrl?: string | null
    summary: string
    level: ReportLevel
    /** The original entry in the report, or a line of the server log. */
    raw: object
}

export function readTime(text: string | null | undefined): number | undefined {
    const time = text ? Date.parse(text) : Number.NaN
    return Number.isNaN(time) ? undefined : time
}
