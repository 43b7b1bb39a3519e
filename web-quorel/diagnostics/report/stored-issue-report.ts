import { createStoredDocument } from "../viewer/stored-document"
import type { ReadIssueReport } from "./read-issue-report"

export const storedIssueReport = createStoredDocument<ReadIssueReport>({
    database: "tovarin-issue-report-db",
    store: "reports",
    key: "latest_report",
})
