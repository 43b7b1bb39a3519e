import { execFileSync } from "node:child_process"
import { existsSync } from "node:fs"
import { findWebEngine } from "../stand-in/desktop/find-web-engine"

/**
 * Installs Chromium for the desktop stand-in if it's missing. If the user isn't root on a Debian-based system, throws
 * an error with instructions instead.
 */
export function ensureChromium() {
    if (findWebEngine()) return
    if (isDebian() && process.getuid?.() === 0) {
        console.log("Installing Chromium …")
        execFileSync("apt-get", ["update", "-qq"], { stdio: "inherit" })
        execFileSync("apt-get", ["install", "-y", "-qq", "chromium", "chromium-headless-shell"], { stdio: "inherit" })
        return
    }
    throw new Error(`Quorel needs Chromium here. Install it with: ${installCommand()}`)
}

const isDebian = () => existsSync("/etc/debian_version")

function installCommand() {
    if (process.platform === "win32") return "winget install Google.Chrome"
    if (process.platform === "darwin") return "brew install --cask google-chrome"
    return isDebian() ? "sudo apt-get install chromium" : "your system's package manager (package chromium)"
}
