import { contextBridge, ipcRenderer } from "electron"
import {
    BRIDGE_OPERATIONS,
    type BridgeOperations,
    type DesktopBridge,
    EMITTABLE_CHANNELS,
    type EventChannels,
    SENDABLE_CHANNELS,
    SUBSCRIBABLE_CHANNELS,
} from "./channels"

interface ChannelUse {
    form: "send" | "invoke"
    channel: string
}
type OperationTable = { readonly [name: string]: ChannelUse | OperationTable }

const isChannelUse = (entry: ChannelUse | OperationTable): entry is ChannelUse => typeof entry.form === "string"

/** Turns each entry of the channel table into a function that uses its channel. */
function createOperations(table: OperationTable): Record<string, unknown> {
    return Object.fromEntries(
        Object.entries(table).map(([name, entry]) => [
            name,
            isChannelUse(entry) ? createOperation(entry) : createOperations(entry),
        ]),
    )
}

function createOperation({ form, channel }: ChannelUse) {
    if (form === "send") return (...args: unknown[]) => ipcRenderer.send(channel, ...args)
    return (...args: unknown[]) => ipcRenderer.invoke(channel, ...args).catch(failWithHandlersMessage)
}

/** Throws an error with the handler's message, without the text that Electron adds before it. */
function failWithHandlersMessage(error: Error): never {
    throw new Error(error.message.replace(/^Error invoking remote method '[^']*': (?:\w*Error: )?/, ""))
}

const allows = (channels: readonly string[], channel: string) => channels.includes(channel)

/**
 * The last crash message. It may arrive before the crash page has rendered, so listeners receive it when they
 * subscribe.
 */
let lastCrash: Parameters<EventChannels["crash"]> | undefined
ipcRenderer.on("crash", (_event, ...message: Parameters<EventChannels["crash"]>) => {
    lastCrash = message
})

const bridge: DesktopBridge = {
    ...(createOperations(BRIDGE_OPERATIONS) as unknown as BridgeOperations),
    platform: process.platform,
    on(channel, listener) {
        if (!allows(SUBSCRIBABLE_CHANNELS, channel)) return undefined
        const hear = (_event: unknown, ...args: unknown[]) => (listener as (...args: unknown[]) => void)(...args)
        ipcRenderer.on(channel, hear)
        if (channel === "crash" && lastCrash) hear(undefined, ...lastCrash)
        return () => {
            ipcRenderer.removeListener(channel, hear)
        }
    },
    emit(channel, data) {
        if (allows(EMITTABLE_CHANNELS, channel)) ipcRenderer.send(channel, data)
    },
    send(channel, ...args) {
        if (allows(SENDABLE_CHANNELS, channel)) ipcRenderer.send(channel, ...args)
    },
}

export function exposeDesktopBridge() {
    contextBridge.exposeInMainWorld("desktopBridge", bridge)
    contextBridge.exposeInMainWorld("__isDesktopApp__", true)
}
