import { parseJson } from "@/core/browser/parse-json"
import { getMemberText } from "../viewer/member-text"

export interface ScanLogLine {
    /** Index of the line in the log, starting at 0. */
    idx: number
    level: string
    /**
     * Scanner stage that wrote the line, such as "Matcher". Undefined for some lines, such as those about parsed
     * filenames.
     */
    context?: string
    filename?: string
    message?: string
    /** The whole line as an object. */
    raw: { [member: string]: unknown }
}

/** Parses a log, which contains one JSON object per line. Invalid lines are skipped. */
export function parseScanLog(text: string): ScanLogLine[] {
    const lines: ScanLogLine[] = []
    text.split("\n").forEach((piece, idx) => {
        const raw = parseJson(piece) as ScanLogLine["raw"] | null | undefined
        if (raw == null) return
        lines.push({
            idx,
            level: getMemberText(raw.level) || "debug",
            context: getMemberText(raw.context) || undefined,
            filename: getMemberText(raw.filename) || undefined,
            message: getMemberText(raw.message) || undefined,
            raw,
        })
    })
    return lines
}

export function isParsingLine({ context, filename, raw }: ScanLogLine): boolean {
    return !context && !!filename && !!raw.path
}

export function isEventLine({ context, raw }: ScanLogLine): boolean {
    return context ? context === "MediaFetcher" || context === "MediaContainer" : !raw.path
}

export function isIssueLine({ level }: ScanLogLine): boolean {
    return level === "error" || level === "warn"
}

const MATCH_MESSAGES = ["Best match found", "Hook overrode match", "Matched by rule"]

/** Whether the line reports that its file was matched. */
export function isMatchLine({ context, message = "" }: ScanLogLine): boolean {
    return context === "Matcher" && MATCH_MESSAGES.includes(message)
}
