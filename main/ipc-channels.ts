import { type BrowserWindow, ipcMain, type WebContents } from "electron"
import type { EventChannels, InvokeChannels, SendChannels } from "../src/channels"

type Listeners = {
    [Channel in keyof SendChannels]?: (sender: WebContents, ...args: Parameters<SendChannels[Channel]>) => void
}

type Answers = {
    [Channel in keyof InvokeChannels]?: (
        sender: WebContents,
        ...args: Parameters<InvokeChannels[Channel]>
    ) => ReturnType<InvokeChannels[Channel]> | Promise<ReturnType<InvokeChannels[Channel]>>
}

type Handler = (sender: WebContents, ...args: unknown[]) => unknown

/** Hears what pages send. */
export function listen(listeners: Listeners) {
    for (const [channel, listener] of Object.entries(listeners)) {
        ipcMain.on(channel, (event, ...args) => (listener as Handler)(event.sender, ...args))
    }
}

/** Answers what pages ask. A failure reaches the page with its message. */
export function answer(answers: Answers) {
    for (const [channel, handler] of Object.entries(answers)) {
        ipcMain.handle(channel, (event, ...args) => (handler as Handler)(event.sender, ...args))
    }
}

export function tellPage<Channel extends keyof EventChannels>(
    window: BrowserWindow | undefined,
    channel: Channel,
    ...args: Parameters<EventChannels[Channel]>
) {
    if (window && !window.isDestroyed()) window.webContents.send(channel, ...args)
}
