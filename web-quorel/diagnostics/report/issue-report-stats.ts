/*
 * Condenses a report and its timeline into the figures that the viewer shows. The sizes of the
 * lists and the failed requests come from the report, while the total, the error and warning
 * counts and the time span come from the timeline, so these change when the timeline is built
 * without server logs.
 */
import type { ParsedIssueReport } from "./read-issue-report"
import type { ReportTimelineEvent } from "./report-event"
import { isFailure } from "./report-timeline"

export type IssueReportStats = ReturnType<typeof summarizeIssueReport>

export function summarizeIssueReport(report: ParsedIssueReport, timeline: ReportTimelineEvent[]) {
    // Leaves out events without a time. The first and last of the rest give the span only because
    // the timeline is in chronological order. A single timed event gives "0s".
    const times = timeline.flatMap(({ timestamp }) => timestamp ?? [])
    const [startTime] = times
    const endTime = times.at(-1)
    const countLevel = (wanted: string) => timeline.filter(({ level }) => level === wanted).length
    return {
        totalEvents: timeline.length,
        clickCount: report.clickLogs.length,
        networkCount: report.networkLogs.length,
        consoleCount: report.consoleLogs.length,
        queryCount: report.reactQueryLogs.length,
        navigationCount: report.navigationLogs.length,
        screenshotCount: report.screenshots.length,
        websocketCount: report.websocketLogs.length,
        errorCount: countLevel("error"),
        warningCount: countLevel("warn"),
        networkErrors: report.networkLogs.filter(({ status }) => isFailure(status)).length,
        recordingDuration: report.recordingDurationMs ? formatDuration(report.recordingDurationMs) : undefined,
        /** Time from the first to the last event. */
        duration: startTime && endTime ? formatDuration(endTime - startTime) : undefined,
    }
}

/**
 * Minutes are the largest unit: 3,725,000 ms are 3725 seconds, which gives "62m 5s".
 */
function formatDuration(milliseconds: number): string {
    const seconds = Math.floor(milliseconds / 1000)
    return seconds >= 60 ? `${Math.floor(seconds / 60)}m ${seconds % 60}s` : `${seconds}s`
}
