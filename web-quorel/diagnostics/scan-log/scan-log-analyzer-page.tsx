import { useEffect, useState } from "react"
import { toast } from "@/core/browser/toast"
import { ServerPasswordGate } from "@/core/views/server-password-gate"
import { DocumentPage } from "../viewer/document-page"
import { LoadingDocument } from "../viewer/loading-document"
import { clearSavedScanLog, loadSavedScanLog, saveScanLog } from "./saved-scan-log"
import { ScanLogViewer } from "./scan-log-viewer"

const TEXTS = {
    load: "Load scan log file",
    loadAnother: "Load another file",
    clear: "Clear log",
    drop: "Drop log file",
}

export function ScanLogAnalyzerPage() {
    return (
        <ServerPasswordGate>
            <ScanLogAnalyzer />
        </ServerPasswordGate>
    )
}

function ScanLogAnalyzer() {
    const [text, setText] = useState("")
    const [isLoading, setLoading] = useState(true)

    useEffect(() => {
        void loadSavedScanLog().then((saved) => {
            if (saved) {
                setText(saved)
                toast.success("Restored previous scan log")
            }
            setLoading(false)
        })
    }, [])

    async function open(file: File): Promise<void> {
        const read = await file.text().catch(() => undefined)
        if (read === undefined) return
        setText(read)
        toast.promise(saveScanLog(read), {
            loading: "Saving log locally...",
            success: "Log saved for future sessions",
            error: "Failed to save log",
        })
    }

    async function clear(): Promise<void> {
        try {
            await clearSavedScanLog()
        } catch {
            toast.error("Failed to clear saved log")
            return
        }
        setText("")
        toast.success("Cleared saved log")
    }

    if (isLoading) return <LoadingDocument>Loading saved logs...</LoadingDocument>
    return (
        <DocumentPage
            title="Scan Log Analyzer"
            fileTypes=".log,.txt"
            texts={TEXTS}
            hasDocument={text !== ""}
            onFile={open}
            onClear={clear}
        >
            <ScanLogViewer content={text} />
        </DocumentPage>
    )
}
