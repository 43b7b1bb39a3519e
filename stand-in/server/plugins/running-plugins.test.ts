import { beforeEach, expect, it, vi } from "vitest"
import type { PluginEventMessage, ServerMessage } from "@/core/socket/socket-events"
import type { Call } from "../operation"
import { extensionsOperations } from "../operations/extensions"
import { answerMessage } from "../operations/socket-messages"
import { ServerState } from "../server-state"

const BOOK = "pattern-book"

let call: Call
let sent: ServerMessage[]

beforeEach(() => {
    const state = new ServerState({ port: 0, librarySize: "small", dataFolder: "/data", isDesktopSidecar: true })
    sent = []
    const push = (type: string, payload: unknown) => void sent.push({ type, payload } as ServerMessage)
    call = { state, push } as Call
})

const setDisabled = (disabled: boolean) =>
    extensionsOperations.SetExternalExtensionDisabled?.(call, { id: BOOK, disabled } as never)

/** Sends events to the plugins. Returns the types of the events that the Pattern Book sends in response. */
async function tell(...events: PluginEventMessage[]): Promise<string[]> {
    sent.length = 0
    const [first] = events
    const batch = { type: "client:batch-events", extensionId: "", payload: { events } }
    answerMessage(call, { type: "plugin", payload: first && events.length === 1 ? first : batch })
    return readEvents()
}

async function readEvents() {
    await Promise.resolve()
    const frames = sent.filter(({ type }) => type === "plugin").map(({ payload }) => payload as PluginEventMessage)
    return frames
        .flatMap((frame) =>
            frame.type === "plugin:batch-events" ? (frame.payload as { events: PluginEventMessage[] }).events : frame,
        )
        .filter(({ extensionId }) => extensionId === BOOK)
        .map(({ type }) => type)
}

const LIST = { type: "tray:list-icons", extensionId: "", payload: {} }
const RENDER = { type: "tray:render", extensionId: BOOK, payload: {} }

it("runs a plugin while its extension is enabled", async () => {
    expect(await tell(LIST)).toEqual([])

    sent.length = 0
    setDisabled(false)
    expect(sent.map(({ type }) => type)).toEqual(["plugin-loaded"])
    expect(await tell(RENDER)).toContain("tray:updated")

    sent.length = 0
    setDisabled(true)
    expect(sent).toEqual([{ type: "plugin-unloaded", payload: BOOK }])
    expect(await tell(LIST, RENDER)).toEqual([])
})

it("passes each event of a batch only to the plugins that it is meant for", async () => {
    setDisabled(false)
    await readEvents()
    expect(await tell({ ...RENDER, extensionId: "harbour-bell" })).toEqual([])
    const palettes = { type: "command-palette:list", payload: {} }
    expect(await tell(LIST, { ...RENDER, extensionId: "harbour-bell" }, palettes)).toEqual([
        "tray:icon",
        "command-palette:info",
    ])
})

it("keeps a question open until the user answers or the plugin is unloaded", async () => {
    setDisabled(false)
    const ask = { type: "handler:triggered", extensionId: BOOK, payload: { handlerName: "ask", event: {} } }
    const readPrompts = () => sent.filter(({ type }) => type === "extension-prompt").map(({ payload }) => payload)

    await tell(ask)
    const [prompt] = readPrompts() as { id: string }[]
    answerMessage(call, { type: "extension-prompt-response", payload: { id: prompt?.id ?? "", allowed: true } })
    await vi.waitUntil(() => sent.some(({ type }) => type === "success-toast"), 60_000)

    await tell(ask)
    sent.length = 0
    answerMessage(call, { type: "extension-prompt-sync", payload: {} })
    const [open] = readPrompts() as { id: string }[]
    setDisabled(true)
    expect(readPrompts()).toEqual([open, { id: open?.id, expired: true }])
})
