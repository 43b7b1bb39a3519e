/**
 * The part of Electron that the native player's bridge uses. Electron's own types would add Node's types to the page.
 */
interface BridgeRuntime {
    contextBridge: { exposeInMainWorld(name: string, api: unknown): void }
    ipcRenderer: {
        send(channel: string, ...args: unknown[]): void
        invoke(channel: string, ...args: unknown[]): Promise<unknown>
        on(channel: string, listener: (event: object, ...args: unknown[]) => void): unknown
    }
}

declare const require: (name: "electron") => BridgeRuntime

export const { contextBridge, ipcRenderer } = require("electron")
