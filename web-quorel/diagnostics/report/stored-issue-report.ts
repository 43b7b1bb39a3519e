import { createStoredDocument } from "../viewer/stored-document"
import type { ParsedIssueReport } from "./read-issue-report"

export const storedIssueReport = createStoredDocument<ParsedIssueReport>({
    database: "tovarin-issue-report-db",
    store: "reports",
    key: "latest_report",
})
