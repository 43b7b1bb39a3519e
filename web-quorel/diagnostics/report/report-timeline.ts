import type { ParsedIssueReport } from "./read-issue-report"
import { type ReportEventKind, type ReportTimelineEvent, readTime } from "./report-event"
import { readServerLogEvents } from "./server-log-events"

type Description = Pick<ReportTimelineEvent, "summary" | "level">

const FAILING_STATUS = 400
const LONGEST_CLICK_TEXT = 60
const LONGEST_CONTENT = 120
const LONGEST_NAME = 40
const LONGEST_ADDRESS = 50

/** Returns the events of a report in chronological order. */
export function buildReportTimeline(report: ParsedIssueReport, withServerLogs = true): ReportTimelineEvent[] {
    const events: ReportTimelineEvent[] = []

    function add<Entry extends { timestamp?: string | null; pageUrl?: string | null }>(
        type: ReportEventKind,
        entries: Entry[],
        describe: (entry: Entry) => Description,
    ): void {
        for (const raw of entries) {
            const { timestamp, pageUrl } = raw
            events.push({ id: events.length, type, timestamp: readTime(timestamp), pageUrl, ...describe(raw), raw })
        }
    }

    add("click", report.clickLogs, ({ element, text }) => ({
        summary: `Click: <${element ?? ""}>${text ? ` "${text.slice(0, LONGEST_CLICK_TEXT)}"` : ""}`,
        level: "info",
    }))
    add("network", report.networkLogs, ({ method, url, status, duration }) => ({
        summary: `${method ?? ""} ${getRequestName(url ?? "")} → ${status ?? ""} (${duration ?? ""}ms)`,
        level: isFailure(status) ? "error" : "info",
    }))
    add("console", report.consoleLogs, ({ content, type }) => ({
        summary: content?.slice(0, LONGEST_CONTENT) || "—",
        level: type === "error" || type === "warn" ? type : "debug",
    }))
    add("query", report.reactQueryLogs, ({ type, hash, status }) => ({
        summary: `[${type ?? ""}] ${hash ?? ""} → ${status ?? ""}`,
        level: status === "error" ? "error" : "info",
    }))
    add("navigation", report.navigationLogs, ({ from, to }) => ({
        summary: `${from ?? ""} → ${to ?? ""}`,
        level: "info",
    }))
    add("screenshot", report.screenshots, ({ caption }) => ({ summary: caption || "Screenshot", level: "info" }))
    add("websocket", report.websocketLogs, ({ direction, eventType }) => ({
        summary: `[${direction ?? ""}] ${eventType ?? ""}`,
        level: eventType?.includes("error") ? "error" : "info",
    }))
    if (withServerLogs) events.push(...readServerLogEvents(report, events))
    return events.sort((a, b) => (a.timestamp ?? 0) - (b.timestamp ?? 0))
}

export function isFailure(status: unknown): boolean {
    return Number(status) >= FAILING_STATUS
}

/** Returns a short name for the request, usually the last segment of the URL's path. */
function getRequestName(url: string): string {
    const path = URL.parse(url, "http://localhost")?.pathname
    if (path === undefined) return url.slice(0, LONGEST_ADDRESS)
    const name = path.split("/").at(-1) || path
    return name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)}…` : name
}
