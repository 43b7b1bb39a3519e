import { type BrowserWindow, ipcMain, type WebContents } from "electron"
import type { EventChannels, InvokeChannels, SendChannels } from "../src/channels"

export type Listeners = {
    [Channel in keyof SendChannels]: (sender: WebContents, ...args: Parameters<SendChannels[Channel]>) => void
}

export type Answers<Channel extends keyof InvokeChannels> = {
    [Name in Channel]: (
        sender: WebContents,
        ...args: Parameters<InvokeChannels[Name]>
    ) => ReturnType<InvokeChannels[Name]> | Promise<ReturnType<InvokeChannels[Name]>>
}

type Handler = (sender: WebContents, ...args: unknown[]) => unknown

/** Registers the listeners for one-way messages from pages. */
export function listen(listeners: Listeners) {
    for (const [channel, listener] of Object.entries(listeners)) {
        ipcMain.on(channel, (event, ...args) => (listener as Handler)(event.sender, ...args))
    }
}

/**
 * Registers handlers for requests from pages. If a handler fails, the page receives the error's message. Specify
 * `Channel`, so that the compiler reports missing handlers.
 */
export function answer<Channel extends keyof InvokeChannels>(answers: Answers<Channel>) {
    for (const [channel, handler] of Object.entries(answers)) {
        ipcMain.handle(channel, (event, ...args) => (handler as Handler)(event.sender, ...args))
    }
}

export function sendToPage<Channel extends keyof EventChannels>(
    window: BrowserWindow | undefined,
    channel: Channel,
    ...args: Parameters<EventChannels[Channel]>
) {
    if (window && !window.isDestroyed()) window.webContents.send(channel, ...args)
}
