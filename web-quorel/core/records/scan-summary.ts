import type { LocalFile } from "./local-file"
import type { OpenUnion, Received } from "./received"

export type ScanSummaryLog = Received<{
    id: string
    level: OpenUnion<"info" | "warning" | "error">
    /** Starts with "PANIC" if the user should report the error. */
    message: string
}>

export type ScanSummaryFile = Received<{
    id: string
    localFile: LocalFile
    logs: ScanSummaryLog[]
}>

/** Files that a scan matched to the same anime. */
export type ScanSummaryGroup = Received<{
    id: string
    mediaId: number
    mediaTitle: string
    mediaImage: string
    /** Whether the anime is in one of the user's lists. */
    mediaIsInCollection: boolean
    files: ScanSummaryFile[]
}>

export type ScanSummary = Received<{
    id: string
    groups: ScanSummaryGroup[]
    unmatchedFiles: ScanSummaryFile[]
}>

export type ScanSummaryItem = Received<{
    createdAt: string
    scanSummary: ScanSummary
}>
