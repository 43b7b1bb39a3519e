import { contextBridge } from "./context-bridge"
import { reportContextMenus } from "./context-menu"
import { connectToMainProcess } from "./ipc-renderer"
import type { PageSetup } from "./page-setup"
import { embedWebviews } from "./webview-tags"

type ModuleCode = (
    require: (name: string) => unknown,
    process: object,
    module: { exports: unknown },
    exports: unknown,
) => void

/**
 * Loads the preload script before the page's own scripts run. Does nothing in iframes and on the empty page that new
 * windows start with.
 */
export function startPage(setup: PageSetup, modules: Record<string, ModuleCode>) {
    if (window !== window.top || location.protocol === "data:") return

    const connection = connectToMainProcess(setup.outbox, setup.inbox)
    const process = { platform: setup.platform, argv: setup.argv, type: "renderer", contextIsolated: true, env: {} }
    const load = (name: string): unknown => {
        if (name === "electron") return { contextBridge, ipcRenderer: connection.ipcRenderer }
        const code = modules[name]
        if (!code)
            throw new Error(
                `A preload script can only load "electron" and the files in its window's arguments, not ${name}`,
            )
        const module = { exports: {} }
        code(load, process, module, module.exports)
        return module.exports
    }

    reportContextMenus(connection.tell)
    if (setup.webviewTag) embedWebviews(connection.ask)
    load(setup.bridgeScript)
}
