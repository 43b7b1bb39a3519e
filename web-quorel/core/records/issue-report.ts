import type { Received } from "./received"

// URLs contain "{client}" or "{server}" instead of the host. Each `timestamp` is in ISO 8601 format, in UTC, except in
// `ReplayEvent`.

export interface ClickLogEntry {
    pageUrl: string
    timestamp: string
    /** Tag name of the element. */
    element: string
    /** Encoded as JSON: a string, or an object for SVG elements. */
    className: string
    text?: string
}

export interface ConsoleLogEntry {
    type: "log" | "error" | "warn"
    pageUrl: string
    content: string
    timestamp: string
}

export interface NetworkLogEntry {
    type: "xhr" | "fetch"
    method: string
    url: string
    pageUrl: string
    status: number
    /** Milliseconds. */
    duration: number
    dataPreview: string
    timestamp: string
    body: string
}

export interface QueryLogEntry {
    type: "query" | "mutation"
    pageUrl: string
    status: "success" | "error"
    hash: string
    error: { [member: string]: unknown } | string | null
    timestamp: string
    dataPreview: string
    dataType: "object" | "string" | "number" | "boolean" | "undefined"
}

export interface NavigationLogEntry {
    from: string
    to: string
    timestamp: string
}

export interface WebsocketLogEntry {
    direction: "incoming" | "outgoing"
    eventType: string
    payload: unknown
    timestamp: string
}

export interface ReportScreenshot {
    /** A data URL. */
    data: string
    caption: string
    pageUrl: string
    timestamp: string
}

/** An event of the page recording, in rrweb's format. */
export interface ReplayEvent {
    type: number
    data: unknown
    /** Unix time in milliseconds. */
    timestamp: number
}

/** A network request or WebSocket message, stored among the events of the page recording. */
export interface ReplayCustomEvent extends ReplayEvent {
    type: 5
    data: { tag: "network"; payload: NetworkLogEntry } | { tag: "websocket"; payload: WebsocketLogEntry }
}

/** Data that the issue recorder collected. The client sends it to the server. */
export interface IssueRecording {
    /** Entered by the user. */
    description: string
    clickLogs: ClickLogEntry[]
    consoleLogs: ConsoleLogEntry[]
    networkLogs: NetworkLogEntry[]
    reactQueryLogs: QueryLogEntry[]
    navigationLogs: NavigationLogEntry[]
    screenshots: ReportScreenshot[]
    websocketLogs: WebsocketLogEntry[]
    rrwebEvents: ReplayEvent[]
    viewportWidth: number
    viewportHeight: number
    recordingDurationMs: number
    /** Whether the user wants to include the logs of the library scanner. */
    isAnimeLibraryIssue: boolean
}

/**
 * A recording with additional data from the server. Some members of log entries can contain "$ref:KEY" instead of their
 * value, which is then stored in `records` under KEY.
 */
export type IssueReport = Received<{
    description: string
    clickLogs: Received<ClickLogEntry>[]
    consoleLogs: Received<ConsoleLogEntry>[]
    networkLogs: Received<NetworkLogEntry>[]
    reactQueryLogs: Received<QueryLogEntry>[]
    navigationLogs: Received<NavigationLogEntry>[]
    screenshots: Received<ReportScreenshot>[]
    websocketLogs: Received<WebsocketLogEntry>[]
    rrwebEvents: ReplayEvent[]
    viewportWidth: number
    viewportHeight: number
    recordingDurationMs: number
    appVersion: string
    os: string
    arch: string
    userAgent: string
    /** ISO 8601 with the server's UTC offset. The times in `serverLogs` have the same offset, but don't contain it. */
    createdAt: string
    /** The server's status as text. */
    status: string
    /** Files whose match hasn't been confirmed by the user. */
    unlockedLocalFiles: Received<{ path: string; mediaId: number }>[]
    serverLogs: string
    /** Oldest first. */
    scanLogs: string[]
    records: { [key: string]: unknown }
}>
