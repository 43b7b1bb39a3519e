import { act, render, screen } from "@testing-library/react"
import { userEvent } from "@testing-library/user-event"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { DesktopTitleBar } from "./desktop-title-bar"

beforeEach(() => {
    vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(40)
    vi.stubGlobal(
        "ResizeObserver",
        class {
            constructor(readonly observe: () => void) {}
            disconnect() {}
        },
    )
})

afterEach(() => vi.unstubAllGlobals())

/** Replaces the desktop bridge. `announce` simulates an event from the main process. */
function stubBridge(platform: string, isMaximized = false) {
    const listeners = new Map<string, (value?: unknown) => void>()
    const calls: string[] = []
    const record = (name: string) => () => calls.push(name)
    vi.stubGlobal("desktopBridge", {
        platform,
        on: (channel: string, listener: () => void) => {
            listeners.set(channel, listener)
            return () => listeners.delete(channel)
        },
        window: {
            isFullscreen: async () => false,
            isMaximized: async () => isMaximized,
            minimize: record("minimize"),
            toggleMaximize: record("toggleMaximize"),
            close: record("close"),
        },
    })
    return { listeners, calls, announce: (name: string, value?: unknown) => act(() => listeners.get(name)?.(value)) }
}

const coveredHeight = () => document.documentElement.style.getPropertyValue("--title-bar-height")
const buttons = () => screen.queryAllByRole("button").map((button) => button.getAttribute("aria-label"))

test.each([
    ["win32", true, ["Minimize", "Maximize", "Close"]],
    ["darwin", true, []],
    ["linux", false, []],
])("renders a title bar on Windows and macOS, with buttons only on Windows: %s", (platform, isDrawn, names) => {
    stubBridge(platform)
    const { container } = render(<DesktopTitleBar />)
    expect(container.childElementCount === 1).toBe(isDrawn)
    expect(coveredHeight()).toBe(isDrawn ? "40px" : "")
    expect(buttons()).toEqual(names)
})

test("the crash window can't be maximized", () => {
    stubBridge("win32")
    window.history.replaceState(null, "", "/splashscreen/crash")
    onTestFinished(() => window.history.replaceState(null, "", "/"))
    render(<DesktopTitleBar />)
    expect(buttons()).toEqual(["Minimize", "Close"])
})

test("offers to restore a window that is already maximized", async () => {
    stubBridge("win32", true)
    render(<DesktopTitleBar />)
    await screen.findByRole("button", { name: "Restore" })
})

test("controls the window and reflects its state", async () => {
    const { listeners, calls, announce } = stubBridge("win32")
    const { container, unmount } = render(<DesktopTitleBar />)
    for (const name of ["Minimize", "Maximize", "Close"]) await userEvent.click(screen.getByLabelText(name))
    expect(calls).toEqual(["minimize", "toggleMaximize", "close"])

    announce("window:maximized")
    expect(buttons()).toContain("Restore")
    announce("window:fullscreen", true)
    expect([container.innerHTML, coveredHeight()]).toEqual(["", ""])
    announce("window:fullscreen", false)
    expect(buttons()).toHaveLength(3)

    unmount()
    expect(listeners.size).toBe(0)
})
