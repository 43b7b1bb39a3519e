import { spawn } from "node:child_process"
import { BrowserWindow } from "./browser-window"
import { hasScreen } from "./find-web-engine"

/** What the application has asked of the desktop. */
export const requests = {
    opened: [] as string[],
    boxes: [] as { title: string; content: string }[],
    clipboard: "",
}

const OPENERS: Partial<Record<NodeJS.Platform, string>> = { darwin: "open", win32: "explorer" }

export const shell = {
    async openExternal(address: string) {
        requests.opened.push(address)
        if (!hasScreen()) return
        const opener = spawn(OPENERS[process.platform] ?? "xdg-open", [address], { stdio: "ignore", detached: true })
        await new Promise((resolve, reject) => opener.once("spawn", resolve).once("error", reject))
        opener.unref()
    },
}

export const dialog = {
    showErrorBox(title: string, content: string) {
        requests.boxes.push({ title, content })
        console.error(`${title}\n${content}`)
    },
}

export const clipboard = {
    writeText(text: string) {
        requests.clipboard = text
        BrowserWindow.getFocusedWindow()
            ?.webContents.command("Runtime.evaluate", {
                expression: `navigator.clipboard.writeText(${JSON.stringify(text)})`,
                userGesture: true,
            })
            .catch(() => {})
    },
}

const activeBlockers = new Set<number>()
let lastBlocker = 0

export const powerSaveBlocker = {
    start() {
        activeBlockers.add(++lastBlocker)
        return lastBlocker
    },
    stop: (id: number) => activeBlockers.delete(id),
    isStarted: (id: number) => activeBlockers.has(id),
}
