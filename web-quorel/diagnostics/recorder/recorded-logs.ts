import type { IssueRecording } from "@/core/records/issue-report"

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

/** Class of the recorder's own panels. Neither these panels nor clicks in them are recorded. */
export const RECORDER_UI_CLASS = "issue-reporter-ui"
