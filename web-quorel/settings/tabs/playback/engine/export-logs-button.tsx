import { FileArchive } from "lucide-react"
import { useState } from "react"
import { getErrorText } from "@/core/browser/error-text"
import { toast } from "@/core/browser/toast"
import { Button } from "@/ui/feedback/button"

/** A button that exports MpvCore's logs as an archive, and shows the archive in the file manager. */
export function ExportLogsButton() {
    const [isExporting, setExporting] = useState(false)

    async function exportLogs(): Promise<void> {
        setExporting(true)
        try {
            const mpvCore = window.desktopBridge?.mpvCore
            if (!mpvCore) throw new Error("MpvCore is not available")
            await mpvCore.exportLogs()
            toast.success("MpvCore logs exported")
        } catch (error) {
            toast.error(describeFailure(error))
        }
        setExporting(false)
    }

    return (
        <Button intent="gray-outline" size="sm" leftIcon={<FileArchive />} loading={isExporting} onClick={exportLogs}>
            Export logs
        </Button>
    )
}

/** Returns the reason without the prefix that IPC adds to errors from the main process. */
function describeFailure(error: unknown): string {
    const message = getErrorText(error, "Failed to export MpvCore logs")
    return message.replace(/^Error:\s*/i, "").replace(/Error invoking remote method '[^']*':\s*/i, "")
}
