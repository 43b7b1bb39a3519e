import { join } from "node:path"
import { stripVTControlCharacters } from "node:util"
import { app } from "electron"
import mainLog from "electron-log/node"

export { mainLog }

type LogScope =
    "App" | "Startup" | "Protocol" | "Updater" | "Server" | "Window" | "IPC" | "Settings" | "Power" | "Cast" | "MpvCore"

const { file, console: terminal } = mainLog.transports
// Don't write anything until `setupLogging` has set the file's path.
file.level = terminal.level = false

export function setupLogging() {
    if (file.level) return
    file.level = terminal.level = "debug"
    file.resolvePathFn = () => join(app.getPath("logs"), "main.log")
    file.transforms.unshift(({ data }) =>
        data.map((item: unknown) => (typeof item === "string" ? stripVTControlCharacters(item) : item)),
    )
    Object.assign(console, mainLog.functions)
    // Ignore output errors, because the terminal may close while the application keeps running.
    for (const stream of [process.stdout, process.stderr]) stream.on("error", () => {})
    process.on("warning", (warning) => {
        const isAboutFileStatus = warning.name === "DeprecationWarning" && warning.message.includes("fs.Stats")
        if (!isAboutFileStatus) mainLog.warn(`${warning.name}: ${warning.message}`, warning.stack ?? "")
    })
}

export function createScopedLogger(scope: LogScope) {
    const prefix = `[${scope}]`
    return {
        info: (...items: unknown[]) => mainLog.info(prefix, ...items),
        warn: (...items: unknown[]) => mainLog.warn(prefix, ...items),
        error: (...items: unknown[]) => mainLog.error(prefix, ...items),
    }
}

const startupLog = createScopedLogger("Startup")

export function logStartupEvent(stage: string, detail?: string) {
    if (detail) startupLog.info(`${stage}:`, detail)
    else startupLog.info(stage)
}

export const messageOf = (failure: unknown) => (failure instanceof Error ? failure.message : String(failure))

/** Returns an error's stack or text for the log. */
export function formatError(failure: unknown): string {
    if (failure instanceof Error) return failure.stack || `${failure.name}: ${failure.message}`
    if (typeof failure === "string") return failure
    try {
        return JSON.stringify(failure) ?? String(failure)
    } catch {
        return String(failure)
    }
}
