import { QueryClientProvider } from "@tanstack/react-query"
import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from "@tanstack/react-router"
import { act, render, screen, waitFor } from "@testing-library/react"
import { useState } from "react"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { isMainTabAtom, WebsocketContext, websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { markPluginNodes } from "@/ui/overlays/closed-to-plugins"
import type { DOMManagerProps } from "../dom/dom-manager"
import { pluginEpisodeTabsAtom } from "../episode-tabs/plugin-episode-tab-state"
import { PluginScreenBridge } from "./plugin-screen-bridge"

vi.mock("../dom/dom-manager", () => ({
    DOMManager: ({ extensionId, isSuspended, onUnloaded }: DOMManagerProps) => {
        const [number] = useState(() => ++partsMade)
        return (
            <button type="button" onClick={onUnloaded}>
                {extensionId} {number} {isSuspended && "suspended"}
            </button>
        )
    },
}))

let socket: FakeWebSocket
let partsMade: number

beforeEach(() => {
    partsMade = 0
    vi.useFakeTimers({ shouldAdvanceTime: true })
    FakeWebSocket.install()
    vi.stubGlobal("scrollTo", () => {})
    vi.spyOn(console, "info").mockReturnValue()
    socket = new FakeWebSocket("ws://server")
    socket.accept()
    appStore.set(websocketConnectedAtom, true)
    appStore.set(isMainTabAtom, true)
    queryClient.setDefaultOptions({ queries: { staleTime: Number.POSITIVE_INFINITY } })
    queryClient.setQueryData(
        [API_ENDPOINTS.EXTENSIONS.ListExtensionData.key],
        [
            { id: "bell", type: "plugin" },
            { id: "nyaa", type: "anime-torrent-provider" },
            { id: "diary", type: "plugin" },
        ],
    )
})

afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
    queryClient.clear()
    queryClient.setDefaultOptions({})
    localStorage.clear()
})

async function show(address: string) {
    const history = createMemoryHistory({ initialEntries: [address] })
    const routeTree = createRootRoute({ component: PluginScreenBridge, notFoundComponent: () => null })
    await act(async () =>
        render(
            <QueryClientProvider client={queryClient}>
                <WebsocketContext value={socket.asSocket()}>
                    <RouterProvider router={createRouter({ routeTree, history })} />
                </WebsocketContext>
            </QueryClientProvider>,
        ),
    )
    return history
}

const sendFromPlugin = (type: string, payload: unknown = {}, extensionId = "bell") =>
    act(async () => socket.push({ type: "plugin", payload: { type, payload, extensionId } }))

interface SentEvent {
    type: string
    payload: { events?: SentEvent[] }
    extensionId?: string
}

async function takeSentEvents(): Promise<SentEvent[]> {
    await act(() => vi.advanceTimersByTimeAsync(10))
    const events = socket.sent.splice(0).map(({ payload }) => payload as SentEvent)
    return events.flatMap((event) => event.payload.events ?? [event])
}

test("notifies plugins about the current page, and lets them open only allowed pages", async () => {
    const history = await show("/entry?id=21&tab=torrents")
    expect(await takeSentEvents()).toEqual([
        { type: "dom:viewport-size", payload: { width: innerWidth, height: innerHeight } },
        { type: "screen:changed", payload: { pathname: "/entry", query: "?id=21&tab=torrents" } },
    ])

    for (const path of ["/", "settings", "//settings", "/offline", "/entry/../auth/callback"])
        await sendFromPlugin("screen:navigate-to", { path })
    expect(history.location.href).toBe("/entry?id=21&tab=torrents")

    await sendFromPlugin("screen:navigate-to", { path: "/settings?tab=ui" })
    await sendFromPlugin("screen:navigate-to", { path: "/manga" })
    expect(history.location.href).toBe("/manga")
    await sendFromPlugin("screen:get-current")
    expect(await takeSentEvents()).toEqual([
        { type: "screen:changed", payload: { pathname: "/settings", query: "?tab=ui" } },
        { type: "screen:changed", payload: { pathname: "/manga", query: "" } },
        { type: "screen:changed", payload: { pathname: "/manga", query: "" }, extensionId: "bell" },
    ])
})

const parts = () => screen.queryAllByRole("button").map(({ textContent }) => textContent?.trim())

test("suspends plugins on the extensions pages, where they can't open other pages", async () => {
    const sheet = document.head.appendChild(document.createElement("style"))
    markPluginNodes([sheet])
    const history = await show("/")
    const visit = (address: string) => act(async () => history.push(address))
    await waitFor(() => expect(parts()).toEqual(["bell 1", "diary 2"]))

    await visit("/extensions?tab=marketplace")
    expect(parts()).toEqual(["bell 1 suspended", "diary 2 suspended"])
    expect(sheet.disabled).toBe(true)
    await sendFromPlugin("screen:navigate-to", { path: "/manga" })
    expect(history.location.pathname).toBe("/extensions")
    await takeSentEvents()
    await sendFromPlugin("screen:get-current")
    expect(await takeSentEvents()).toHaveLength(1)

    await visit("/manga")
    expect(parts()).toEqual(["bell 1", "diary 2"])
    expect(sheet.disabled).toBe(false)
    sheet.remove()
})

test("a plugin reads and changes the marketplace URL, which invalidates the cached list", async () => {
    await show("/")
    const key = [API_ENDPOINTS.EXTENSIONS.GetMarketplaceExtensions.key, ""]
    queryClient.setQueryData(key, [])
    await takeSentEvents()
    await sendFromPlugin("marketplace:set-url", { url: "https://example.org/list.json" })
    expect(queryClient.getQueryState(key)?.isInvalidated).toBe(true)
    expect(localStorage.getItem("marketplace-url")).toBe('"https://example.org/list.json"')

    await sendFromPlugin("marketplace:get-url", { requestId: "7" })
    expect(await takeSentEvents()).toEqual([
        {
            type: "marketplace:get-url-result",
            payload: { requestId: "7", url: "https://example.org/list.json" },
            extensionId: "bell",
        },
    ])
})

test("copies a plugin's text, and reloads the page for a plugin, except on the extensions pages", async () => {
    vi.stubGlobal("isSecureContext", true)
    const copy = vi.spyOn(navigator.clipboard, "writeText")
    const reload = vi.spyOn(window.location, "reload").mockReturnValue()
    const history = await show("/extensions")
    await sendFromPlugin("screen:reload")
    expect(reload).not.toHaveBeenCalled()
    await act(async () => history.push("/"))
    await sendFromPlugin("screen:reload")
    expect(reload).toHaveBeenCalledOnce()
    await sendFromPlugin("dom:clipboard:write", { text: "A coat" })
    expect(copy).toHaveBeenCalledExactlyOnceWith("A coat")
})

test("hides iframes while the user types a secret", async () => {
    await show("/")
    const frame = document.body.appendChild(document.createElement("iframe"))
    const field = document.body.appendChild(document.createElement("input"))
    onTestFinished(() => {
        frame.remove()
        field.remove()
    })
    field.setAttribute("data-rr-is-password", "")
    frame.style.display = "block"
    field.focus()
    expect(frame.style.display).toBe("none")
    const laterFrame = document.body.appendChild(document.createElement("iframe"))
    await waitFor(() => expect(laterFrame.style.display).toBe("none"))
    laterFrame.remove()
    field.blur()
    await waitFor(() => expect(frame.style.display).toBe("block"))
})

test("reports the size of the viewport once it stops changing, and to a plugin that requests it", async () => {
    await show("/")
    await takeSentEvents()
    vi.stubGlobal("innerWidth", 800)
    act(() => void window.dispatchEvent(new Event("resize")))
    await act(() => vi.advanceTimersByTimeAsync(300))
    vi.stubGlobal("innerHeight", 700)
    act(() => void window.dispatchEvent(new Event("resize")))
    await act(() => vi.advanceTimersByTimeAsync(300))
    expect(await takeSentEvents()).toEqual([])
    await act(() => vi.advanceTimersByTimeAsync(100))
    expect(await takeSentEvents()).toEqual([{ type: "dom:viewport-size", payload: { width: 800, height: 700 } }])
    await sendFromPlugin("dom:get-viewport-size")
    expect(await takeSentEvents()).toEqual([
        { type: "dom:viewport-size", payload: { width: 800, height: 700 }, extensionId: "bell" },
    ])
})

test("only the main tab handles plugins' requests and sends them events", async () => {
    appStore.set(isMainTabAtom, false)
    const history = await show("/")
    const writeText = vi.spyOn(navigator.clipboard, "writeText")
    await sendFromPlugin("screen:navigate-to", { path: "/manga" })
    await sendFromPlugin("screen:get-current")
    await sendFromPlugin("dom:get-viewport-size")
    await sendFromPlugin("dom:clipboard:write", { text: "a" })
    await sendFromPlugin("marketplace:get-url", { requestId: "7" })
    expect(history.location.href).toBe("/")
    expect(writeText).not.toHaveBeenCalled()
    expect(await takeSentEvents()).toEqual([])
})

test("removes the episode tabs of an unloaded plugin, even if the anime page isn't open", async () => {
    const tabs = ["bell", "diary"].map((extensionId) => ({
        extensionId,
        name: "",
        icon: "",
        viewId: "library" as const,
    }))
    appStore.set(pluginEpisodeTabsAtom, tabs)
    onTestFinished(() => appStore.set(pluginEpisodeTabsAtom, []))
    await show("/")
    await act(async () => socket.push({ type: "plugin-unloaded", payload: "bell" }))
    expect(appStore.get(pluginEpisodeTabsAtom)).toEqual(tabs.slice(1))
})

test("mounts a component for each running plugin, and a new one when the plugin is loaded again", async () => {
    await show("/")
    await waitFor(() => expect(parts()).toEqual(["bell 1", "diary 2"]))
    await act(async () => screen.getByText("bell 1").click())
    expect(parts()).toEqual(["diary 2"])
    await act(async () => socket.push({ type: "plugin-loaded", payload: "bell" }))
    expect(parts()).toEqual(["bell 3", "diary 2"])
    await act(async () => {
        screen.getByText("bell 3").click()
        socket.push({ type: "plugin-loaded", payload: "bell" })
    })
    expect(parts()).toEqual(["bell 4", "diary 2"])

    await act(async () => screen.getByText("diary 2").click())
    for (const isConnected of [false, true]) await act(async () => appStore.set(websocketConnectedAtom, isConnected))
    expect(parts()).toEqual(["bell 4", "diary 5"])
})
