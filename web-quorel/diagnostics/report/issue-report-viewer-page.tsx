/*
 * Lets the user open an issue report from a JSON file or a ZIP archive and keeps it in browser
 * storage for the next visit. Content from a file, from the server that unpacks archives or from
 * storage passes through `readIssueReport` before it is shown. A newly opened report is shown
 * first and stored afterwards, whereas clearing empties the storage first.
 */
import { useEffect, useState } from "react"
import { useDecompressIssueReport } from "@/core/api/report"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { ServerPasswordGate } from "@/core/views/server-password-gate"
import { DocumentPage, DocumentPrompt } from "../viewer/document-page"
import { LoadingDocument } from "../viewer/loading-document"
import { IssueReportTabs } from "./issue-report-tabs"
import { type ParsedIssueReport, readIssueReport } from "./read-issue-report"
import { storedIssueReport } from "./stored-issue-report"

const log = createLogger("IssueReportViewer")

const TEXTS = {
    load: "Load report file",
    loadAnother: "Load another file",
    clear: "Clear report",
    drop: "Drop report file",
}

/**
 * The viewer is a component of its own, so that it looks up the stored report only once the gate
 * renders it.
 */
export function IssueReportViewerPage() {
    return (
        <ServerPasswordGate>
            <IssueReportViewer />
        </ServerPasswordGate>
    )
}

function IssueReportViewer() {
    const [report, setReport] = useState<ParsedIssueReport>()
    // Starts as true so that the page doesn't ask for a file while a stored report may still
    // appear.
    const [isLoading, setLoading] = useState(true)
    const { mutateAsync: decompress } = useDecompressIssueReport()

    useEffect(() => {
        storedIssueReport
            .load()
            .then((stored) => {
                if (!stored) return
                // Stored content is validated again. If it isn't an object, this throws, and the
                // page starts without a report.
                setReport(readIssueReport(stored))
                toast.success("Restored previous issue report")
            })
            .catch((error: unknown) => log.error("Failed to get report from DB:", error))
            .finally(() => setLoading(false))
    }, [])

    function show(content: unknown): void {
        // Throws before anything has changed if the content isn't an object. The report on display
        // then stays, and the caller shows the message.
        const opened = readIssueReport(content)
        setReport(opened)
        toast.success("Report loaded")
        // Not awaited, so the report stays usable for this visit even if it can't be stored.
        storedIssueReport.save(opened).catch((error: unknown) => {
            log.error("Failed to save report to DB:", error)
            toast.error("Failed to save report to browser storage")
        })
    }

    async function openArchive(file: File): Promise<void> {
        toast.info("Decompressing report...")
        const form = new FormData()
        form.append("file", file)
        try {
            // Inside the `try`, so a reply that isn't a report leads to the same message as a
            // refused request.
            show(await decompress(form))
        } catch (error) {
            log.error("Failed to decompress the report", error)
            toast.error("Failed to decompress report")
        }
    }

    async function open(file: File): Promise<void> {
        // Either sign is enough, because browsers can leave the type of a file empty.
        // `openArchive` handles its own errors, so the call can stand outside the `try`.
        if (file.type === "application/zip" || /\.zip$/i.test(file.name)) return openArchive(file)
        try {
            // Two failures end in the same message: text that isn't JSON, and valid JSON that
            // isn't an object, such as `[]`.
            show(JSON.parse(await file.text()))
        } catch {
            toast.error("Failed to parse report")
        }
    }

    async function clear(): Promise<void> {
        try {
            await storedIssueReport.clear()
        } catch (error) {
            log.error("Failed to clear report from DB:", error)
            toast.error("Failed to clear saved report")
            // Keeps the report on display, in line with what is still stored. Otherwise it would
            // seem to be gone and come back on the next visit.
            return
        }
        setReport(undefined)
        toast.success("Cleared report")
    }

    // Has to come after all hooks, which React requires to run in the same order on each render.
    if (isLoading) return <LoadingDocument>Loading saved report...</LoadingDocument>
    return (
        <DocumentPage
            title="Issue Report"
            fileTypes=".json,.zip"
            texts={TEXTS}
            hasDocument={report !== undefined}
            onFile={open}
            onClear={clear}
        >
            {report ? (
                <IssueReportTabs report={report} />
            ) : (
                <DocumentPrompt>Load an issue report JSON or ZIP file</DocumentPrompt>
            )}
        </DocumentPage>
    )
}
