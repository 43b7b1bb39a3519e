/*
 * Turns the files found in a scan into one flat list of rows for the virtualized list: unmatched
 * files first, then each group followed by its files if it's open. The caller decides through
 * `isOpen` which groups are open, using the same `groupKey` that the rows carry.
 */
import type { LocalFile } from "@/core/records/local-file"
import type { ScanSummaryFile, ScanSummaryGroup, ScanSummaryLog } from "@/core/records/scan-summary"
import type { FoundFiles } from "./scan-summary-search"

export interface LoggedFile {
    path: string
    localFile: LocalFile
    logs: ScanSummaryLog[]
}

/**
 * `key` identifies a row in the list, while `groupKey` ties a file to the state of its group.
 */
export type SummaryRow = { key: string } & (
    | { kind: "heading"; text: string }
    | { kind: "group"; groupKey: string; group: ScanSummaryGroup; isOpen: boolean }
    | { kind: "file"; groupKey: string; file: LoggedFile }
)

/** The `groupKey` of files that weren't matched to an anime. */
export const UNMATCHED = "unmatched"

/**
 * Returns a flat list of rows, so that only those near the viewport need to be rendered. A scan can have thousands of
 * files.
 */
export function listRows({ unmatchedFiles, groups }: FoundFiles, isOpen: (groupKey: string) => boolean): SummaryRow[] {
    const rows: SummaryRow[] = []
    if (unmatchedFiles.length > 0) {
        rows.push({ kind: "heading", key: "unmatched files", text: "Unmatched files" })
        rows.push(...listFiles(UNMATCHED, unmatchedFiles))
    }
    if (groups.length > 0) rows.push({ kind: "heading", key: "media", text: "Media scanned" })
    for (const group of groups) {
        // The prefix keeps these keys apart from `UNMATCHED`. An ID of "Mushi" gives "media
        // Mushi"; without an ID, the media ID takes its place.
        const groupKey = `media ${group.id || group.mediaId}`
        const isGroupOpen = isOpen(groupKey)
        rows.push({ kind: "group", key: groupKey, groupKey, group, isOpen: isGroupOpen })
        if (isGroupOpen) rows.push(...listFiles(groupKey, group.files ?? []))
    }
    return rows
}

function listFiles(groupKey: string, files: ScanSummaryFile[]): SummaryRow[] {
    return files.flatMap(({ localFile, logs }): SummaryRow[] => {
        // An empty array of logs passes, so such a file is still listed. Only missing logs or a
        // missing file drop the row.
        if (!localFile || !logs) return []
        const path = localFile.path ?? ""
        // The group is part of the key, so the same path in two groups gives two distinct rows.
        return [{ kind: "file", key: `${groupKey} ${path}`, groupKey, file: { path, localFile, logs } }]
    })
}

export function hasLevel(logs: ScanSummaryLog[] | null | undefined, level: "warning" | "error"): boolean {
    return !!logs?.some((log) => log.level === level)
}
