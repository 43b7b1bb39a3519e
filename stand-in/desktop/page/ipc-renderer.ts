import { type MainMessage, type PageMessage, pack, unpack } from "./wire"

type Listener = (event: object, ...args: unknown[]) => void
export type Tell = (kind: PageMessage["kind"], channel: string, args: unknown[]) => void
export type Ask = (...message: Parameters<Tell>) => Promise<unknown>

/** Connects the page to the main process, and hides both ends of the connection from the page's own scripts. */
export function connectToMainProcess(outbox: string, inbox: string) {
    const globals = window as unknown as Record<string, unknown>
    const post = globals[outbox] as (text: string) => void
    delete globals[outbox]

    const listeners = new Map<string, Set<Listener>>()
    const pending = new Map<number, { resolve: (value: unknown) => void; reject: (error: Error) => void }>()
    let lastId = 0

    const tell: Tell = (kind, channel, args) => post(pack({ kind, id: 0, channel, args }))
    const ask: Ask = (kind, channel, args) =>
        new Promise((resolve, reject) => {
            const id = ++lastId
            pending.set(id, { resolve, reject })
            post(pack({ kind, id, channel, args }))
        })

    const receive = (message: MainMessage) => {
        if ("channel" in message) {
            for (const listener of [...(listeners.get(message.channel) ?? [])]) listener({}, ...message.args)
            return
        }
        const call = pending.get(message.id)
        pending.delete(message.id)
        if ("error" in message) call?.reject(new Error(message.error))
        else call?.resolve(message.value)
    }
    Object.defineProperty(window, inbox, { value: (text: string) => receive(unpack(text)) })

    const ipcRenderer = {
        send: (channel: string, ...args: unknown[]) => tell("send", channel, args),
        invoke: (channel: string, ...args: unknown[]) => ask("invoke", channel, args),
        on(channel: string, listener: Listener) {
            listeners.set(channel, (listeners.get(channel) ?? new Set()).add(listener))
            return ipcRenderer
        },
        removeListener(channel: string, listener: Listener) {
            listeners.get(channel)?.delete(listener)
            return ipcRenderer
        },
    }
    return { ipcRenderer, tell, ask }
}
