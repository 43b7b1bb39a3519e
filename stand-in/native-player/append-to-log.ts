import { appendFileSync } from "node:fs"

/** Writes to the file that this variable of the environment names, if it does. */
export function appendToLog(variable: "MPV_VORTA_MPV_LOG_FILE" | "MPV_VORTA_NATIVE_LOG_FILE", line: string) {
    const file = process.env[variable]
    if (!file) return
    try {
        appendFileSync(file, `${new Date().toISOString()} ${line.trimEnd()}\n`)
    } catch {
        // A full disk must not end the film.
    }
}
