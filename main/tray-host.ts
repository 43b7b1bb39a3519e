import { execFileSync } from "node:child_process"

/** D-Bus name of the service that shows tray icons. On GNOME, only an extension provides this service. */
const TRAY_HOST = "org.kde.StatusNotifierWatcher"
/** Time in ms to wait for the D-Bus response. */
const PATIENCE = 1000

let hadHost = false

/** Records whether there is a tray when the icon is created. A tray that starts later doesn't show the icon. */
export function recordTraySupport() {
    hadHost = hasTrayHost()
}

/** Whether the tray shows the icon. Assumes that all desktops except GNOME have a tray. */
export const isIconInTray = () => hadHost && hasTrayHost()

function hasTrayHost() {
    if (!isGnome()) return true
    const bus = ["--session", "--dest", "org.freedesktop.DBus", "--object-path", "/org/freedesktop/DBus"]
    const question = ["call", ...bus, "--method", "org.freedesktop.DBus.NameHasOwner", TRAY_HOST]
    try {
        // GNOME systems have `gdbus`, because it's part of GLib.
        const answer = execFileSync("gdbus", question, { encoding: "utf8", stdio: "pipe", timeout: PATIENCE })
        return answer.startsWith("(true")
    } catch {
        return false
    }
}

/** Electron may change `XDG_CURRENT_DESKTOP`. It then keeps the original value in another variable. */
function isGnome() {
    const { ORIGINAL_XDG_CURRENT_DESKTOP, XDG_CURRENT_DESKTOP = "" } = process.env
    return (ORIGINAL_XDG_CURRENT_DESKTOP ?? XDG_CURRENT_DESKTOP).split(":").includes("GNOME")
}
