import type { IssueRecording } from "@/core/records/issue-report"

/** What a recording gathers while it runs. */
export type RecordedLogs = Pick<
    IssueRecording,
    | "clickLogs"
    | "consoleLogs"
    | "networkLogs"
    | "reactQueryLogs"
    | "navigationLogs"
    | "screenshots"
    | "websocketLogs"
    | "rrwebEvents"
>

export function createRecordedLogs(): RecordedLogs {
    return {
        clickLogs: [],
        consoleLogs: [],
        networkLogs: [],
        reactQueryLogs: [],
        navigationLogs: [],
        screenshots: [],
        websocketLogs: [],
        rrwebEvents: [],
    }
}

/** The recorder's own panels: neither they nor clicks in them are recorded. */
export const RECORDER_UI_CLASS = "issue-reporter-ui"
