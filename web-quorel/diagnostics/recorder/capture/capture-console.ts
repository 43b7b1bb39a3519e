import { redactSecrets } from "@/core/browser/redact-secrets"
import type { RecordedLogs } from "../recorded-logs"
import { getRecordedPageUrl } from "./page-address"

const TYPES = ["log", "error", "warn"] as const

/** Records calls of `console.log`, `console.error` and `console.warn`. Returns a function that stops the recording. */
export function captureConsole(logs: RecordedLogs): () => void {
    const { log, error, warn } = console
    const own = { log, error, warn }
    for (const type of TYPES) {
        console[type] = (...content: unknown[]) => {
            own[type].apply(console, content)
            const text = describe(content)
            if (text === undefined) return
            const timestamp = new Date().toISOString()
            logs.consoleLogs.push({ type, pageUrl: getRecordedPageUrl(), content: redactSecrets(text), timestamp })
        }
    }
    return () => void Object.assign(console, own)
}

/** Converts errors separately, because JSON would leave out their message and stack. */
function describePart(part: unknown): string {
    if (part instanceof Error) return part.stack || String(part)
    return typeof part === "object" ? JSON.stringify(part) : String(part)
}

/** Returns undefined if a part can't be converted to JSON. */
function describe(content: unknown[]): string | undefined {
    try {
        return content.map(describePart).join(" ")
    } catch {
        return undefined
    }
}
