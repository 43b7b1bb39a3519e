import { readFileSync, statSync } from "node:fs"
import { dirname, join } from "node:path"

/** Contains "1" if Linux only lets a program use a sandbox through a helper that belongs to root. */
const RESTRICTION = "/proc/sys/kernel/apparmor_restrict_unprivileged_userns"
/** File mode that lets every user run the program with root's permissions. */
const HELPER_RIGHTS = 0o4755

/**
 * Returns the switch that disables Electron's sandbox if Electron would otherwise exit immediately. This happens if the
 * user is root or the system doesn't allow the sandbox.
 */
export function sandboxSwitches(electron: string): string[] {
    if (process.platform !== "linux" || (process.getuid?.() !== 0 && isSandboxAccepted(electron))) return []
    console.log("Electron runs without its sandbox: this system refuses to start it otherwise.")
    return ["--no-sandbox"]
}

function isSandboxAccepted(electron: string) {
    return !isHelperNeeded() || isHelperReady(join(dirname(electron), "chrome-sandbox"))
}

function isHelperNeeded() {
    try {
        return readFileSync(RESTRICTION, "utf8").trim() === "1"
    } catch {
        return false
    }
}

function isHelperReady(helper: string) {
    const file = statSync(helper, { throwIfNoEntry: false })
    return file?.uid === 0 && (file.mode & 0o7777) === HELPER_RIGHTS
}
