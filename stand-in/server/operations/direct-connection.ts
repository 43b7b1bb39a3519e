import type { HttpMethod } from "@/core/api/endpoints"
import type { ClientMessage } from "@/core/socket/socket-events"
import { callOperation } from "../api"
import type { Call } from "../operation"
import { ServerState } from "../server-state"
import { answerMessage } from "./socket-messages"

/** Returns functions that call the operations directly, for tests that don't need a network. */
export function connectDirectly() {
    const state = new ServerState({ port: 0, librarySize: "normal", dataFolder: "/data", isDesktopSidecar: true })
    const events: [type: string, payload: unknown][] = []
    const client = { id: "client", platform: "quorel", userAgent: "" }
    const push: Call["push"] = (type, payload) => void events.push([type, payload])
    const call = { state, client, push, tell: push, announce: push }
    const ask = (method: HttpMethod, path: string, body?: unknown) => {
        const { pathname, searchParams: query } = new URL(path, "http://server/api/v1/")
        return callOperation(method, pathname, { ...call, query, server: "http://server" }, body)
    }
    return {
        events,
        ask,
        /** Returns a copy of the data, so that later changes on the server don't affect it. */
        read: async <Reply>(path: string) => structuredClone(await ask("GET", path)) as Reply,
        send: (message: ClientMessage) => answerMessage(call, message),
    }
}
