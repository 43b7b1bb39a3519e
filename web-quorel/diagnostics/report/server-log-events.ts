import type { ParsedIssueReport } from "./read-issue-report"
import { type ReportLevel, type ReportTimelineEvent, readTime } from "./report-event"

/**
 * Number of log lines that are included regardless of their date. Later lines are only included if they are from the
 * day of the report.
 */
const UNFILTERED_LINE_COUNT = 100
const LONGEST_LINE = 150

const LINE_TIME = /^(\d{4}-\d{2}-\d{2})[T ](\d{2}:\d{2}:\d{2})/
const TIME_ZONE = /(?:Z|[+-]\d{2}:\d{2})$/

/**
 * Converts the lines of the server log to events. Their times have no time zone, so the time zone of `createdAt` is
 * used.
 */
export function readServerLogEvents(
    { createdAt, serverLogs }: Pick<ParsedIssueReport, "createdAt" | "serverLogs">,
    earlier: ReportTimelineEvent[],
): ReportTimelineEvent[] {
    const zone = TIME_ZONE.exec(createdAt ?? "")?.[0] ?? ""
    const reportDay = createdAt?.split("T")[0]
    const events: ReportTimelineEvent[] = []
    let lineDay: string | undefined
    let isTruncated = false

    function add(summary: string, level: ReportLevel, timestamp: number | undefined, line: string): void {
        events.push({ id: earlier.length + events.length, type: "server", timestamp, summary, level, raw: { line } })
    }

    for (const line of serverLogs?.split("\n") ?? []) {
        if (!line) continue
        const [, day, time] = LINE_TIME.exec(line) ?? []
        lineDay = day ?? lineDay
        const last = events.at(-1) ?? earlier.at(-1)
        if (events.length >= UNFILTERED_LINE_COUNT && lineDay && reportDay && lineDay !== reportDay) {
            if (!isTruncated) add("Truncated server logs.", "info", last?.timestamp, line)
            isTruncated = true
        } else if (day || last) {
            const timestamp = day ? readTime(`${day}T${time}${zone}`) : last?.timestamp
            add(line.slice(0, LONGEST_LINE), getServerLineLevel(line), timestamp, line)
        }
    }
    return events
}

export function getServerLineLevel(line: string): ReportLevel {
    if (line.includes("|ERR|")) return "error"
    return line.includes("|WRN|") ? "warn" : "debug"
}
