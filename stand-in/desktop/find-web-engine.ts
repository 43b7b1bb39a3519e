import { accessSync, constants, existsSync } from "node:fs"
import { delimiter, join } from "node:path"

/** Whether windows can be shown. False if DESKTOP_WITHOUT_SCREEN is set, or if Linux runs without a display server. */
export function hasScreen() {
    const { DESKTOP_WITHOUT_SCREEN, DISPLAY, WAYLAND_DISPLAY } = process.env
    return !DESKTOP_WITHOUT_SCREEN && (process.platform !== "linux" || Boolean(DISPLAY || WAYLAND_DISPLAY))
}

/**
 * Paths of the programs themselves, not of scripts that start them, because killing such a script would leave Chromium
 * running.
 */
const FULL_ENGINES: Partial<Record<NodeJS.Platform, string[]>> = {
    linux: ["/usr/lib/chromium/chromium", "/usr/lib64/chromium-browser/chromium-browser", "/opt/google/chrome/chrome"],
    darwin: ["Chromium", "Google Chrome", "Microsoft Edge"].map(
        (name) => `/Applications/${name}.app/Contents/MacOS/${name}`,
    ),
    win32: [process.env.ProgramFiles, process.env["ProgramFiles(x86)"], process.env.LOCALAPPDATA].flatMap((folder) =>
        folder
            ? ["Chromium", "Google\\Chrome"]
                  .map((name) => join(folder, name, "Application\\chrome.exe"))
                  .concat(join(folder, "Microsoft\\Edge\\Application\\msedge.exe"))
            : [],
    ),
}
const HEADLESS_ENGINES = ["/usr/lib/chromium/chromium-headless-shell"]
const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "microsoft-edge"]

/** Returns the path of the Chromium to use: DESKTOP_ENGINE if it is set, otherwise an installed one. */
export function findWebEngine(): string | undefined {
    if (process.env.DESKTOP_ENGINE) return process.env.DESKTOP_ENGINE
    const full = FULL_ENGINES[process.platform] ?? []
    const usual = hasScreen() ? full : [...HEADLESS_ENGINES, ...full]
    return usual.find(existsSync) ?? findInPath(hasScreen() ? NAMES : ["chromium-headless-shell", ...NAMES])
}

function findInPath(names: string[]) {
    const folders = (process.env.PATH ?? "").split(delimiter).filter(Boolean)
    return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isExecutable)
}

function isExecutable(file: string) {
    try {
        accessSync(file, constants.X_OK)
        return true
    } catch {
        return false
    }
}
