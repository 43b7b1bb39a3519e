import type { IssueRecording, IssueReport } from "../records/issue-report"
import { mutation } from "./hook-factories"

export const useSaveIssueReport = mutation("REPORT", "SaveIssueReport").sends<IssueRecording>()

/** Sends the archive as the part "file". */
export const useDecompressIssueReport = mutation("REPORT", "DecompressIssueReport").sends<FormData, IssueReport>()
