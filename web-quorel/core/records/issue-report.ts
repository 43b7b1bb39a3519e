import type { Received } from "./received"

// Addresses hold "{client}" and "{server}" in place of hosts; a `timestamp` is ISO 8601 text in UTC, if it isn't a number.

export interface ClickLogEntry {
    pageUrl: string
    timestamp: string
    /** The element's tag name. */
    element: string
    /** JSON. */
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
    /** What was sent. */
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

/** An event of the recorded page, as the recording package writes it. */
export interface ReplayEvent {
    type: number
    data: unknown
    /** Unix milliseconds. */
    timestamp: number
}

/** A request or a message between the page's events. */
export interface ReplayCustomEvent extends ReplayEvent {
    type: 5
    data: { tag: "network"; payload: NetworkLogEntry } | { tag: "websocket"; payload: WebsocketLogEntry }
}

/** What the user did for a while, sent to the server. */
export interface IssueRecording {
    /** The user's note. */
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
    /** The server adds the logs of its library scanner. */
    isAnimeLibraryIssue: boolean
}

/** A recording with what the server added. A text "$ref:KEY" in a log stands for the value under that key in `records`. */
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
    /** ISO 8601 with the offset of the server's time zone, in which `serverLogs` are written. */
    createdAt: string
    /** The server's state, told as text. */
    status: string
    /** Files whose match nobody has confirmed. */
    unlockedLocalFiles: Received<{ path: string; mediaId: number }>[]
    serverLogs: string
    /** The earliest first. */
    scanLogs: string[]
    records: { [key: string]: unknown }
}>
