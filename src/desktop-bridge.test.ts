import { EventEmitter } from "node:events"
import { beforeEach, expect, test, vi } from "vitest"
import { BRIDGE_OPERATIONS, type DesktopBridge } from "./channels"
import { exposeDesktopBridge } from "./desktop-bridge"

const { page, sent, runtime } = vi.hoisted(() => ({
    page: {} as Record<string, unknown>,
    sent: [] as unknown[][],
    runtime: {} as { events: EventEmitter },
}))

vi.mock("electron", () => {
    runtime.events = new EventEmitter()
    return {
        contextBridge: {
            exposeInMainWorld: (name: string, value: unknown) => {
                page[name] = value
            },
        },
        ipcRenderer: Object.assign(runtime.events, {
            send: (...message: unknown[]) => sent.push(message),
            invoke: async (channel: string, ...args: unknown[]) => {
                if (channel === "clipboard:writeText") return args
                throw new Error(`Error invoking remote method '${channel}': TypeError: it's not to be had`)
            },
        }),
    }
})

/** The bridge without its argument types, because pages can pass any arguments. */
type LooseBridge = Record<"on" | "emit" | "send", (...args: unknown[]) => unknown>

exposeDesktopBridge()
const bridge = page.desktopBridge as DesktopBridge
const looseBridge = page.desktopBridge as LooseBridge
const tell = (channel: string, ...args: unknown[]) => runtime.events.emit(channel, { sender: "hidden" }, ...args)

beforeEach(() => {
    sent.length = 0
})

test("an operation uses its channel, and rejects with the handler's error message", async () => {
    expect(page.__isDesktopApp__).toBe(true)
    expect(bridge.platform).toBe(process.platform)
    bridge.window.setFullscreen(true)
    expect(sent).toEqual([["window:setFullscreen", true]])
    expect(await bridge.clipboard.writeText("text")).toEqual(["text"])
    await expect(bridge.cast.getDevices()).rejects.toThrow(/^it's not to be had$/)
})

test("a listener receives an event's arguments until it's removed, which doesn't affect other listeners", () => {
    const [one, other] = [vi.fn(), vi.fn()]
    const removeOne = bridge.on("window:fullscreen", one)
    bridge.on("window:fullscreen", other)
    tell("window:fullscreen", true)
    removeOne?.()
    tell("window:fullscreen", false)
    expect(one.mock.calls).toEqual([[true]])
    expect(other.mock.calls).toEqual([[true], [false]])
})

test("a page receives the events about updates", () => {
    for (const channel of ["update-available", "download-progress", "update-downloaded", "update-error"] as const) {
        const listener = vi.fn()
        bridge.on(channel, listener)
        tell(channel)
        expect(listener, channel).toHaveBeenCalledOnce()
    }
})

test("no two operations use the same channel", () => {
    const channels = JSON.stringify(BRIDGE_OPERATIONS).match(/(?<="channel":")[^"]+/g)
    expect(channels).toEqual([...new Set(channels)])
})

test("ignores channels that pages may not use", () => {
    const listener = vi.fn()
    expect(looseBridge.on("quorel:getSettings", listener)).toBeUndefined()
    tell("quorel:getSettings")
    looseBridge.emit("quit-app")
    looseBridge.send("restart-server")
    expect(listener).not.toHaveBeenCalled()
    expect(sent).toEqual([])

    looseBridge.emit("restart-server", 1, 2)
    looseBridge.send("quit-app", 1, 2)
    expect(sent).toEqual([
        ["restart-server", 1],
        ["quit-app", 1, 2],
    ])
})

test("delivers a crash message that was sent before the page subscribed", () => {
    tell("crash", "no server")
    const listener = vi.fn()
    bridge.on("crash", listener)
    tell("crash", "no window", { isRendererCrash: true })
    expect(listener.mock.calls).toEqual([["no server"], ["no window", { isRendererCrash: true }]])
})
