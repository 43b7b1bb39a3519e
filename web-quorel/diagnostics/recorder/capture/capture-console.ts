import { blankSecrets } from "@/core/browser/blank-secrets"
import type { RecordedLogs } from "../recorded-logs"
import { getRecordedPageUrl } from "./page-address"

const TYPES = ["log", "error", "warn"] as const

/** Notes what is written to the console, which goes on writing it. Returns what ends it. */
export function captureConsole(logs: RecordedLogs): () => void {
    const { log, error, warn } = console
    const own = { log, error, warn }
    for (const type of TYPES) {
        console[type] = (...content: unknown[]) => {
            own[type].apply(console, content)
            const text = describe(content)
            if (text === undefined) return
            const timestamp = new Date().toISOString()
            logs.consoleLogs.push({ type, pageUrl: getRecordedPageUrl(), content: blankSecrets(text), timestamp })
        }
    }
    return () => void Object.assign(console, own)
}

/** An error has no members that JSON would write. */
function describePart(part: unknown): string {
    if (part instanceof Error) return part.stack || String(part)
    return typeof part === "object" ? JSON.stringify(part) : String(part)
}

/** Absent when something in it has no JSON text. */
function describe(content: unknown[]): string | undefined {
    try {
        return content.map(describePart).join(" ")
    } catch {
        return undefined
    }
}
