/*
 * Keeps at most one handler per channel, which `answer` runs with the event and the arguments.
 */
import { EventEmitter } from "node:events"

type InvokeHandler = (event: object, ...args: unknown[]) => unknown

class IpcMain extends EventEmitter {
    readonly #handlers = new Map<string, InvokeHandler>()

    handle(channel: string, handler: InvokeHandler) {
        if (this.#handlers.has(channel)) {
            throw new Error(`Attempted to register a second handler for '${channel}'`)
        }
        this.#handlers.set(channel, handler)
    }

    removeHandler(channel: string) {
        this.#handlers.delete(channel)
    }

    /**
     * Because this is async, a missing handler and an exception in a handler both reject the
     * promise instead of throwing at the caller.
     */
    async answer(channel: string, event: object, args: unknown[]) {
        const handler = this.#handlers.get(channel)
        if (!handler) throw new Error(`No handler registered for '${channel}'`)
        return handler(event, ...args)
    }
}

export const ipcMain = new IpcMain()
