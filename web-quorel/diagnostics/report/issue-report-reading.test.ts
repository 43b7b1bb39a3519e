/*
 * Checks the path from unchecked report data to what the viewer lists: the reader repairs the
 * data, the timeline merges its lists into events, and the statistics count them. Most
 * expectations compare the summary lines of the timeline, so they cover reading and building
 * together.
 */
import { expect, test } from "vitest"
import { summarizeIssueReport } from "./issue-report-stats"
import { readIssueReport } from "./read-issue-report"
import { buildReportTimeline } from "./report-timeline"

const at = (time: string) => ({ timestamp: `2026-12-23T${time}.000Z` })
/**
 * Runs content through the reader first, so that tests can pass incomplete entries. The summaries
 * keep the order of the timeline.
 */
const summaries = (content: object, withServerLogs?: boolean) =>
    buildReportTimeline(readIssueReport(content), withServerLogs).map(({ summary }) => summary)

test("replaces references with the records that they refer to", () => {
    // The record is a number to show the order of the steps: the reference is replaced first, and
    // only then are text fields converted. `pageUrl` becomes "7", while `payload` isn't a text
    // field and stays 7. A reference stays as it is if its record is null, if its key is merely
    // inherited, as `constructor` is, or if the field may not hold references, as with `text`.
    const report = readIssueReport({
        records: { page: 7, nothing: null },
        clickLogs: [{ pageUrl: "$ref:page", className: "$ref:constructor", text: "$ref:page" }],
        websocketLogs: [{ payload: "$ref:page" }, { payload: "$ref:nothing" }],
    })
    expect(report.clickLogs).toEqual([{ pageUrl: "7", className: "$ref:constructor", text: "$ref:page" }])
    expect(report.websocketLogs).toEqual([{ payload: 7 }, { payload: "$ref:nothing" }])
    expect(report).not.toHaveProperty("records")
})

test("reads the valid parts of a damaged report", () => {
    const content = {
        clickLogs: "none",
        networkLogs: [null, 3, { url: 21, status: {}, duration: "12" }],
        unlockedLocalFiles: [{ path: 3, mediaId: {} }],
        scanLogs: [{}, "{}"],
        rrwebEvents: [{}],
    }
    const report = readIssueReport(content)
    expect(report).toMatchObject({
        clickLogs: [],
        networkLogs: [{ url: "21", status: undefined, duration: 12 }],
        unlockedLocalFiles: [{ path: "3", mediaId: undefined }],
        scanLogs: ["{}"],
        rrwebEvents: [],
    })
    // The missing method and status leave gaps in the summary, but the entry is still listed.
    expect(summaries(content)).toEqual([" 21 →  (12ms)"])
    // An array is rejected as a whole, whereas an empty object counts as a report with empty
    // lists.
    expect(() => readIssueReport([])).toThrow()
    expect(summarizeIssueReport(readIssueReport({}), [])).toMatchObject({ totalEvents: 0, duration: undefined })
})

test("the timeline lists events in chronological order", () => {
    // The first request adds 41 characters to this address, one more than the summary shows before
    // it cuts the text. The two requests share a time and must keep their order. The console entry
    // has an unreadable time and no content, so it comes first, as a dash.
    const url = "http://{server}/api/v1/library/collection/"
    expect(
        summaries({
            clickLogs: [{ ...at("10:00:02"), element: "BUTTON", text: "Play" }],
            networkLogs: [
                { ...at("10:00:01"), method: "GET", url: `${url}${"x".repeat(41)}`, status: 404, duration: 12 },
                { ...at("10:00:01"), method: "GET", url, status: 200, duration: 3 },
            ],
            consoleLogs: [{ timestamp: "yesterday", content: "" }],
            navigationLogs: [{ ...at("10:00:03"), from: "/", to: "/manga" }],
        }),
    ).toEqual([
        "—",
        `GET ${"x".repeat(40)}… → 404 (12ms)`,
        "GET /api/v1/library/collection/ → 200 (3ms)",
        'Click: <BUTTON> "Play"',
        "/ → /manga",
    ])
})

test("keeps 100 lines of an earlier day, and all lines from the day of the report", () => {
    const lines = (count: number, day: string) =>
        Array.from({ length: count }, (_, index) => `${day} 10:00:00 |INF|${index}`)
    // Of these 151 lines, 121 come before the day of the report. The timeline keeps 100 of them,
    // adds one notice, and keeps the 30 lines from the first one of that day onwards: 100 + 1 + 30
    // = 131.
    const serverLogs = ["no time", ...lines(120, "2026-12-22"), ...lines(29, "2026-12-23"), "  at main"].join("\n")
    const report = readIssueReport({ createdAt: "2026-12-23T12:00:00+02:00", serverLogs })
    const timeline = buildReportTimeline(report)
    expect(timeline).toHaveLength(131)
    expect(timeline[100]?.summary).toBe("Truncated server logs.")
    // The last line has no time of its own and takes that of the line before it. Log times use the
    // offset of `createdAt`, so 10:00 at +02:00 is 8:00 UTC. Month 11 is December.
    expect(timeline.at(-1)).toMatchObject({ summary: "  at main", timestamp: Date.UTC(2026, 11, 23, 8) })
    expect(buildReportTimeline(report, false)).toEqual([])
})

// Partial seconds are dropped, not rounded, and a duration of zero counts as not recorded.
test.each([
    [125_000, "2m 5s"],
    [59_999, "59s"],
    [0, undefined],
])("formats a recording duration of %i ms as %s", (recordingDurationMs, text) => {
    expect(summarizeIssueReport(readIssueReport({ recordingDurationMs }), []).recordingDuration).toBe(text)
})
