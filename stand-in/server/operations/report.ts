import type { IssueRecording, IssueReport } from "@/core/records/issue-report"
import { JSON_TYPE } from "../json"
import { storeInArchive } from "../library/stored-archive"
import { type Call, FileReply, type Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { libraryFiles } from "../server-state"
import { moveIntoRecords } from "./report-records"
import { createReportServerLog } from "./report-server-log"
import { serverLogs } from "./server-logs"
import { readStatus } from "./status"

const lastReport = () => ({ report: undefined as IssueReport | undefined })

function completeReport(call: Call, recording: IssueRecording): IssueReport {
    const { version, os, isOffline } = readStatus(call)
    const logs = [...call.state.get(serverLogs)]
    const scanLogs = logs.filter(([name]) => name.includes("-scan")).map(([, text]) => text)
    return {
        ...moveIntoRecords(recording),
        ...createReportServerLog(),
        appVersion: version,
        os,
        arch: process.arch,
        userAgent: call.client.userAgent,
        status: `Version: ${version}\nOffline: ${isOffline}`,
        unlockedLocalFiles: call.state
            .get(libraryFiles)
            .scanned.filter(({ locked }) => !locked)
            .map(({ path, mediaId }) => ({ path, mediaId })),
        scanLogs: recording.isAnimeLibraryIssue ? scanLogs.reverse() : [],
    }
}

/**
 * Escapes non-ASCII characters, because the regular expression in `DecompressIssueReport` doesn't match all of them.
 */
const toPlainJson = (report: IssueReport) =>
    JSON.stringify(report).replace(/[^ -~]/g, (letter) => `\\u${letter.charCodeAt(0).toString(16).padStart(4, "0")}`)

export const reportOperations: Operations<"REPORT"> = {
    SaveIssueReport(call, recording: IssueRecording) {
        call.state.get(lastReport).report = completeReport(call, recording)
    },
    DownloadIssueReport({ state }) {
        const { report } = state.get(lastReport)
        if (!report) throw new RequestFailure(404, "No issue report was saved")
        return new FileReply(storeInArchive("issue-report.json", `${toPlainJson(report)}\n`), "application/zip")
    },
    DecompressIssueReport(_, form: unknown) {
        const [json] = /\{"description".*\}/.exec(String(form)) ?? []
        if (!json) throw new RequestFailure(400, "The archive contains no issue report")
        // Send the JSON unchanged, because `writeRecord` would replace the empty lists in the recorded page with null.
        return new FileReply(`{ "data": ${json} }`, JSON_TYPE)
    },
}
