import { execFileSync } from "node:child_process"

/** What shows the icons of applications. GNOME has it only by an extension. */
const TRAY_HOST = "org.kde.StatusNotifierWatcher"
/** In milliseconds. */
const PATIENCE = 1000

let hadHost = false

/** To be called when the icon is made: a host that comes later doesn't show it. */
export function noteTrayHost() {
    hadHost = hasTrayHost()
}

/** Whether the user can bring a hidden window back from the tray. */
export const isIconInTray = () => hadHost && hasTrayHost()

function hasTrayHost() {
    if (!isGnome()) return true
    const bus = ["--session", "--dest", "org.freedesktop.DBus", "--object-path", "/org/freedesktop/DBus"]
    const question = ["call", ...bus, "--method", "org.freedesktop.DBus.NameHasOwner", TRAY_HOST]
    try {
        // GNOME's shell can't be installed without this program.
        const answer = execFileSync("gdbus", question, { encoding: "utf8", stdio: "pipe", timeout: PATIENCE })
        return answer.startsWith("(true")
    } catch {
        return false
    }
}

/** The desktop runtime changes the usual variable, and keeps what it was. */
function isGnome() {
    const { ORIGINAL_XDG_CURRENT_DESKTOP, XDG_CURRENT_DESKTOP = "" } = process.env
    return (ORIGINAL_XDG_CURRENT_DESKTOP ?? XDG_CURRENT_DESKTOP).split(":").includes("GNOME")
}
