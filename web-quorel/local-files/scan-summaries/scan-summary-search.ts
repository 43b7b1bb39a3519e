import { toComparable } from "@/core/browser/comparable-text"
import type { ScanSummary, ScanSummaryFile, ScanSummaryGroup } from "@/core/records/scan-summary"

export interface FoundFiles {
    unmatchedFiles: ScanSummaryFile[]
    /** Groups that contain matching files, without their other files. */
    groups: ScanSummaryGroup[]
}

const titleOrder = new Intl.Collator(undefined, { numeric: true })

export function hasText(text: string): boolean {
    return text.trim() !== ""
}

/** Returns the files whose paths contain the text, or all files if the text is blank. */
export function searchSummary({ groups, unmatchedFiles }: ScanSummary, text: string): FoundFiles {
    const find = (files: ScanSummaryFile[] | null | undefined) => findFiles(files ?? [], text)
    return {
        unmatchedFiles: find(unmatchedFiles),
        groups: (groups ?? [])
            .map((group) => ({ ...group, files: find(group.files) }))
            .filter(({ files }) => files.length > 0)
            .sort((one, other) => titleOrder.compare(one.mediaTitle ?? "", other.mediaTitle ?? "")),
    }
}

function findFiles(files: ScanSummaryFile[], text: string): ScanSummaryFile[] {
    if (!hasText(text)) return files
    const needle = toComparable(text)
    return files.filter(({ localFile }) => toComparable(localFile?.path).includes(needle))
}
