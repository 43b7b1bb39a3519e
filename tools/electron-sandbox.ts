import { readFileSync, statSync } from "node:fs"
import { dirname, join } from "node:path"

/** Where a Linux says that a program may shut its parts in only with a helper of root's. */
const RESTRICTION = "/proc/sys/kernel/apparmor_restrict_unprivileged_userns"
/** Root's rights for whoever runs it, in the file's mode. */
const HELPER_RIGHTS = 0o4755

/** The runtime ends at once when root starts it, or when the system doesn't accept its sandbox. */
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
