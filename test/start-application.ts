import { spawnSync } from "node:child_process"
import { resolve } from "node:path"
import { onTestFinished } from "vitest"
import { RunningApplication } from "../tools/running-application"

type Options = Omit<Parameters<typeof RunningApplication.start>[0], "buildFolder">

export const buildFolder = resolve(import.meta.dirname, "..", process.env.QUOREL_BUILD ?? "dist")

/** Starts the built application, and stops it when the test has finished. */
export async function startApplication(options: Options = {}) {
    const application = await RunningApplication.start({ buildFolder, ...options })
    onTestFinished(() => application.stop())
    return application
}

const LIST_PROCESSES = {
    unix: ["ps", ["-A", "-o", "pid=,args="]],
    windows: [
        "powershell.exe",
        ["-NoProfile", "-Command", 'Get-CimInstance Win32_Process | % { "$($_.ProcessId) $($_.CommandLine)" }'],
    ],
} as const

/**
 * Returns the ID and command line of each process whose command line contains the application's user-data folder. This
 * includes the main process, Chromium and the native player, but not the server.
 */
export function processesOf(application: RunningApplication) {
    const [program, args] = LIST_PROCESSES[process.platform === "win32" ? "windows" : "unix"]
    const { stdout } = spawnSync(program, args, { encoding: "utf8" })
    return stdout.split("\n").filter((line) => line.includes(application.userDataFolder))
}

export const isServerRunning = (application: RunningApplication) =>
    application.server("GET", "/api/v1/status").then(
        () => true,
        () => false,
    )
