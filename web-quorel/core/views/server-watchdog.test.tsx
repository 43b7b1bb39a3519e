import { act, render, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { trackWindowVisibility } from "../browser/window-visibility"
import { websocketConnectedAtom, websocketRetryCountAtom } from "../socket/socket-state"
import { appStore } from "../state/app-store"
import { desktopUpdateInstalledAtom, desktopUpdateInstallingAtom } from "../state/desktop-update"
import { updateDownloadAtom } from "./desktop-updater"
import { ServerWatchdog } from "./server-watchdog"

const emit = vi.fn()
const fetchStatus = vi.fn()

beforeEach(async () => {
    vi.useFakeTimers()
    vi.stubGlobal("desktopBridge", { emit })
    vi.stubGlobal("fetch", fetchStatus)
    fetchStatus.mockRejectedValue(new TypeError("refused"))
    await import("./server-restart-dialog")
})

afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
    vi.clearAllMocks()
    appStore.set(websocketConnectedAtom, false)
    appStore.set(websocketRetryCountAtom, 0)
    appStore.set(desktopUpdateInstallingAtom, false)
    appStore.set(desktopUpdateInstalledAtom, false)
    appStore.set(updateDownloadAtom, { stage: "none", percent: 0 })
})

const retry = (count: number, duration = 2000) =>
    act(async () => {
        appStore.set(websocketRetryCountAtom, count)
        await vi.advanceTimersByTimeAsync(duration)
    })
const connect = (isConnected: boolean) => act(async () => appStore.set(websocketConnectedAtom, isConnected))
const text = () => document.body.textContent

function answerAfter(duration: number) {
    // Replace `AbortSignal.timeout`, because fake timers don't affect it.
    vi.spyOn(AbortSignal, "timeout").mockImplementation((patience) => {
        const controller = new AbortController()
        setTimeout(() => controller.abort(), patience)
        return controller.signal
    })
    fetchStatus.mockImplementation(
        (_address, { signal }) =>
            new Promise((resolve, reject) => {
                signal.addEventListener("abort", reject)
                setTimeout(() => resolve(Response.json({ data: { serverHasPassword: false } })), duration)
            }),
    )
}

test.each([
    ["refuses connections", 0],
    ["hangs", 60_000],
])("reports that the server %s, restarts it once, then shows a restart button", async (_failure, duration) => {
    if (duration > 0) answerAfter(duration)
    render(<ServerWatchdog />)
    await retry(2, duration / 2)
    expect(text()).toBe("")
    await retry(3)
    expect(text()).toBe("The background server is not responding. Trying to recover...")
    await retry(8)
    expect(emit.mock.calls).toEqual([["restart-server"]])
    expect(text()).toContain("The background server process has stopped responding.")
    for (const count of [12, 16, 20]) await retry(count)
    expect(emit).toHaveBeenCalledOnce()

    act(() => screen.getByRole("button").click())
    expect(emit).toHaveBeenCalledTimes(2)
    expect(screen.getByRole("button")).toHaveProperty("disabled", true)

    await connect(true)
    expect(text()).toBe("")
    await connect(false)
    await retry(8, duration / 2)
    expect(emit).toHaveBeenCalledTimes(3)
})

test("if no socket was ever opened, restarts the server after enough failures in a visible window", async () => {
    const listeners = new Map<string, () => void>()
    vi.stubGlobal("desktopBridge", {
        emit,
        on: (channel: string, listener: () => void) => listeners.set(channel, listener),
        window: { isVisible: async () => false },
    })
    trackWindowVisibility()
    render(<ServerWatchdog />)
    await retry(0, 30_000)
    listeners.get("window:shown")?.()
    await retry(0)
    expect(text()).toBe("")
    expect(emit).not.toHaveBeenCalled()

    await retry(0, 16_000)
    expect(emit.mock.calls).toEqual([["restart-server"]])
})

test("doesn't restart a server that responds slowly over HTTP", async () => {
    answerAfter(12_000)
    render(<ServerWatchdog />)
    await retry(3)
    expect(text()).toBe("Reconnecting to the background server...")
    for (const count of [8, 12, 16]) await retry(count, 10_000)
    expect(text()).toBe("")
    expect(emit).not.toHaveBeenCalled()
})

test.each([
    [
        "if the password is missing",
        async () => fetchStatus.mockResolvedValueOnce(Response.json({ data: { serverHasPassword: true } })),
    ],
    [
        "during an update",
        async () => {
            appStore.set(desktopUpdateInstallingAtom, true)
            appStore.set(updateDownloadAtom, { stage: "complete", percent: 100 })
        },
    ],
    ["after an update", async () => appStore.set(desktopUpdateInstalledAtom, true)],
    ["in a browser", async () => vi.stubGlobal("desktopBridge", undefined)],
])("does nothing %s", async (_when, prepare) => {
    await prepare()
    render(<ServerWatchdog />)
    await retry(3)
    await retry(8)
    expect(text()).toBe("")
    expect(emit).not.toHaveBeenCalled()
})
