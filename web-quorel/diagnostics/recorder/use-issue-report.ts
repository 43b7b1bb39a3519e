import { useState } from "react"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { useSaveIssueReport } from "@/core/api/report"
import { getReplyError } from "@/core/api/request-errors"
import { getServerBaseUrl } from "@/core/api/server-address"
import { useServerPassword } from "@/core/api/signed-urls"
import { saveFile } from "@/core/browser/save-file"
import { toast } from "@/core/browser/toast"
import type { IssueRecording } from "@/core/records/issue-report"
import { useServerStatus } from "@/core/state/server-status"

const ARCHIVE_NAME = "issue_report.zip"
/**
 * Name of the file that is saved if the recording can't be sent to the server. The report viewer can also open this
 * file.
 */
const RECORDING_NAME = "issue_report.json"

/**
 * Provides `saveReport`, which sends a recording to the server and downloads the report that the server creates from
 * it.
 */
export function useIssueReport() {
    const { mutateAsync: sendRecording } = useSaveIssueReport()
    const { getHMACTokenQueryParam } = useServerPassword()
    const serverHasPassword = useServerStatus()?.serverHasPassword
    const [isSaving, setSaving] = useState(false)

    async function saveReport(recording: IssueRecording): Promise<void> {
        setSaving(true)
        try {
            await sendRecording(recording)
        } catch {
            // The mutation has already reported the error.
            saveFile(new Blob([JSON.stringify(recording)], { type: "application/json" }), RECORDING_NAME)
            toast.info(`The recording was saved as ${RECORDING_NAME}`)
            setSaving(false)
            return
        }
        try {
            await downloadIssueReport()
            toast.success("Issue report saved successfully")
        } catch (error) {
            toast.error((error as Error).message)
        }
        setSaving(false)
    }

    async function downloadIssueReport(): Promise<void> {
        const { endpoint } = API_ENDPOINTS.REPORT.DownloadIssueReport
        const token = await getHMACTokenQueryParam(endpoint)
        if (serverHasPassword && !token) throw new Error("failed to generate download token")
        const reply = await fetch(getServerBaseUrl() + endpoint + token, { credentials: "include" })
        if (!reply.ok) {
            const reason = getReplyError(await reply.json().catch(() => undefined))
            throw new Error(reason?.trim() ? reason : "failed to download issue report")
        }
        const [, name] = /filename="?([^";]+)/i.exec(reply.headers.get("content-disposition") ?? "") ?? []
        saveFile(await reply.blob(), name ?? ARCHIVE_NAME)
    }

    return { saveReport, isSaving }
}
