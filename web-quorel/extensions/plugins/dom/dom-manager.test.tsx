import { act, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { isMainTabAtom, websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { renderWithPlugins } from "../render-with-plugins"
import { usePluginsSuspended } from "../screen/use-plugins-suspended"
import { DOMManager } from "./dom-manager"

beforeEach(() => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    vi.spyOn(console, "info").mockReturnValue()
    vi.spyOn(console, "warn").mockReturnValue()
    appStore.set(isMainTabAtom, true)
})

afterEach(() => {
    appStore.set(isMainTabAtom, false)
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

test("a plugin can access the page only while it runs and this is the main tab", async () => {
    const onUnloaded = vi.fn()
    const { push, sendFromPlugin, sentToPlugins } = renderWithPlugins(
        <DOMManager extensionId="bell" isSuspended={false} onUnloaded={onUnloaded} />,
    )
    const flush = () => act(() => vi.advanceTimersByTimeAsync(10))
    const setMainTab = (isMainTab: boolean) => act(async () => appStore.set(isMainTabAtom, isMainTab))
    const query = async (requestId: string) => {
        await sendFromPlugin("bell", "dom:query", { selector: "body", requestId })
        await flush()
        return sentToPlugins("dom:query-result").some(([, answer]) => answer.requestId === requestId)
    }

    await flush()
    expect(sentToPlugins("dom:ready")).toEqual([["bell", {}]])
    expect(sentToPlugins("dom:main-tab-ready")).toEqual([])
    // An invalid request doesn't affect the others in the same message.
    const request = (selector: string) => ({
        type: "dom:query",
        extensionId: "bell",
        payload: { selector, requestId: selector },
    })
    await push("plugin", { type: "plugin:batch-events", payload: { events: [request("p["), request("html")] } })
    await flush()
    expect(sentToPlugins("dom:query-result").map(([, { requestId }]) => requestId)).toEqual(["html"])

    await setMainTab(false)
    expect(await query("elsewhere")).toBe(false)
    await setMainTab(true)
    await flush()
    expect([sentToPlugins("dom:ready").length, sentToPlugins("dom:main-tab-ready").length]).toEqual([2, 1])
    expect(await query("back")).toBe(true)

    await push("plugin-unloaded", "diary")
    expect(onUnloaded).not.toHaveBeenCalled()
    await push("plugin-unloaded", "bell")
    expect(onUnloaded).toHaveBeenCalledOnce()
    expect(await query("unloaded")).toBe(false)
})

test("a plugin observes elements that exist or scroll into view, until it stops", async () => {
    const scroll = mockIntersectionObserver()
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(
        <main>
            <DOMManager extensionId="bell" isSuspended={false} onUnloaded={() => {}} />
        </main>,
    )
    const getObservers = async () => {
        await act(() => vi.advanceTimersByTimeAsync(10))
        return sentToPlugins("dom:observe-result").map(([, { observerId }]) => observerId)
    }
    const observation = { selector: "main", margin: "0px" }
    await sendFromPlugin("bell", "dom:observe", { ...observation, observerId: "existing" })
    await sendFromPlugin("bell", "dom:observe-in-view", { ...observation, observerId: "visible" })
    expect(await getObservers()).toEqual(["existing"])
    scroll()
    expect(await getObservers()).toEqual(["existing", "visible"])
    await sendFromPlugin("bell", "dom:stop-observe", { observerId: "visible" })
    scroll()
    expect(await getObservers()).toEqual(["existing", "visible"])
})

test("after a reconnect, a plugin gets access to the page again, and its open dialog stays", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(
        <DOMManager extensionId="bell" isSuspended={false} onUnloaded={() => {}} />,
    )
    const connect = (isConnected: boolean) => act(async () => appStore.set(websocketConnectedAtom, isConnected))
    await connect(true)
    await sendFromPlugin("bell", "modal:updated", { action: "open", title: "A coat" })
    await connect(false)
    await connect(true)
    await act(() => vi.advanceTimersByTimeAsync(10))
    expect([sentToPlugins("dom:ready").length, sentToPlugins("dom:main-tab-ready").length]).toEqual([2, 0])
    expect(await screen.findByRole("dialog", { name: "A coat" })).toBeTruthy()
})

function Page() {
    const isSuspended = usePluginsSuspended()
    return (
        <div id="page" className="wide">
            <DOMManager extensionId="bell" isSuspended={isSuspended} onUnloaded={() => {}} />
        </div>
    )
}

test("undoes a plugin's changes to the page while the plugin is suspended", async () => {
    const { sendFromPlugin, visit } = renderWithPlugins(<Page />)
    const params = { classNames: ["dark"] }
    await sendFromPlugin("bell", "dom:manipulate", { elementId: "page", action: "addClass", params, requestId: "1" })
    expect(document.getElementById("page")?.className).toBe("wide dark")
    await visit("/extensions")
    expect(document.getElementById("page")?.className).toBe("wide")
})

test("a suspended plugin sees an empty page and can't open a dialog", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(
        <div id="page">
            <DOMManager extensionId="bell" isSuspended onUnloaded={() => {}} />
        </div>,
    )
    await sendFromPlugin("bell", "dom:query", { selector: "body", requestId: "1" })
    await sendFromPlugin("bell", "dom:query-one", { selector: "body", requestId: "2" })
    await sendFromPlugin("bell", "dom:manipulate", { elementId: "page", action: "setText", requestId: "3" })
    await sendFromPlugin("bell", "modal:updated", { action: "open", title: "A coat" })
    await act(() => vi.advanceTimersByTimeAsync(10))
    expect(sentToPlugins("dom:query-result")).toEqual([["bell", { requestId: "1", elements: [] }]])
    expect(sentToPlugins("dom:query-one-result")).toEqual([["bell", { requestId: "2", element: null }]])
    expect(sentToPlugins("dom:element-updated")).toEqual([
        ["bell", { requestId: "3", elementId: "page", action: "setText" }],
    ])
    expect(sentToPlugins("dom:ready")).toEqual([])
    expect(screen.queryByRole("dialog")).toBeNull()
})
