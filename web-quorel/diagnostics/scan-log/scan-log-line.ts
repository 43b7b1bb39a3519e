import { parseJson } from "@/core/browser/parse-json"
import { getMemberText } from "../viewer/member-text"

/** A line of a library scanner's log. */
export interface ScanLogLine {
    /** Its place in the text, from 0. */
    idx: number
    level: string
    /** The scanner's stage; absent while file names are read, and on general lines. */
    context?: string
    filename?: string
    message?: string
    /** All that the scanner wrote. */
    raw: { [member: string]: unknown }
}

/** The log is JSON, an object a line. What can't be read is left out. */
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

/** Whether the line tells what its file was matched with. */
export function isMatchLine({ context, message = "" }: ScanLogLine): boolean {
    return context === "Matcher" && MATCH_MESSAGES.includes(message)
}
