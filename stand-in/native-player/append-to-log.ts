import { appendFileSync } from "node:fs"

/** Appends a line to the log file that this environment variable names. Does nothing if the variable isn't set. */
export function appendToLog(variable: "MPV_VORTA_MPV_LOG_FILE" | "MPV_VORTA_NATIVE_LOG_FILE", line: string) {
    const file = process.env[variable]
    if (!file) return
    try {
        appendFileSync(file, `${new Date().toISOString()} ${line.trimEnd()}\n`)
    } catch {
        // A full disk must not stop the video.
    }
}
