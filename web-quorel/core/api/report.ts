import type { IssueRecording, IssueReport } from "../records/issue-report"
import { mutation } from "./hook-factories"

export const useSaveIssueReport = mutation("REPORT", "SaveIssueReport").sends<IssueRecording>()

/** The archive must be in the form data's field "file". */
export const useDecompressIssueReport = mutation("REPORT", "DecompressIssueReport").sends<FormData, IssueReport>()
