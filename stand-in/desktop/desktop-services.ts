import { spawn } from "node:child_process"
import { dirname } from "node:path"
import type { Clipboard, MessageBoxOptions, MessageBoxReturnValue } from "electron"
import { BrowserWindow } from "./browser-window"
import { hasScreen } from "./find-web-engine"

/** Requests from the application to the desktop, recorded for tests. */
export const requests = {
    opened: [] as string[],
    boxes: [] as { title: string; content: string }[],
    clipboard: "",
}

const OPENERS: Partial<Record<NodeJS.Platform, string>> = { darwin: "open", win32: "explorer" }

async function open(address: string) {
    requests.opened.push(address)
    if (!hasScreen()) return
    const opener = spawn(OPENERS[process.platform] ?? "xdg-open", [address], { stdio: "ignore", detached: true })
    await new Promise((resolve, reject) => opener.once("spawn", resolve).once("error", reject))
    opener.unref()
}

export const shell = {
    openExternal: open,
    /** Resolves to an error message, or to an empty string on success. */
    openPath: (path: string) => open(path).then(() => "", String),
    showItemInFolder: (path: string) => void shell.openPath(dirname(path)),
}

export const dialog = {
    showErrorBox(title: string, content: string) {
        requests.boxes.push({ title, content })
        console.error(`${title}\n${content}`)
    },
    /** Responds as if the user had closed the box without choosing anything. */
    async showMessageBox({ title = "", message, cancelId = 0 }: MessageBoxOptions): Promise<MessageBoxReturnValue> {
        requests.boxes.push({ title, content: message })
        console.log(`${title}\n${message}`)
        return { response: cancelId, checkboxChecked: false }
    },
}

export const clipboard = {
    /** Writes through the focused page, because the stand-in has no other access to the system's clipboard. */
    async writeText(text: string) {
        requests.clipboard = text
        if (!hasScreen()) return
        const answer = await BrowserWindow.getFocusedWindow()?.webContents.command("Runtime.evaluate", {
            expression: `navigator.clipboard.writeText(${JSON.stringify(text)})`,
            awaitPromise: true,
            userGesture: true,
        })
        if (answer?.exceptionDetails) throw new Error(answer.exceptionDetails.exception?.description)
    },
} satisfies Partial<Clipboard>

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
