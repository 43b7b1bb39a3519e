import { createLogger } from "@/core/browser/logger"
import { createStoredDocument } from "../viewer/stored-document"

const log = createLogger("ScanLogViewer")
const savedLog = createStoredDocument<string>({ database: "tovarin-scan-log-db", store: "logs", key: "latest_log" })

/** Returns undefined if there is no saved log or if it can't be read. */
export async function loadSavedScanLog(): Promise<string | undefined> {
    try {
        return await savedLog.load()
    } catch (error) {
        log.error("Failed to load the saved log", error)
    }
}

export const saveScanLog = savedLog.save
export const clearSavedScanLog = savedLog.clear
