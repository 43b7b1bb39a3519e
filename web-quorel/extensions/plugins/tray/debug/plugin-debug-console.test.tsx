/*
 * Tests the debug console through the tray manager, as a user and a plugin would drive it, with a
 * fake server behind it. The helper `draw` logs two lines, opens the console and returns the means
 * to send more events. The last test calls the geometry functions directly, with fixed viewport
 * sizes.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { SentPluginEvents } from "@/core/socket/plugin-event-payloads"
import { renderWithPlugins } from "../../render-with-plugins"
import { PluginTrayManager } from "../plugin-tray-manager"
import { getFirstFrame, keepInViewport, moveFrame, resizeFrame } from "./console-frame"

const user = userEvent.setup()
const server = createFakeServer()
const at = "2024-03-01T12:00:00.000Z"

beforeEach(() => {
    // The ID addresses the plugin's events, while the name appears in the console's label.
    server.replies["GET /extensions/list/development"] = [{ id: "tailor", name: "The Tailor" }]
    server.replies["GET /extensions/plugin-settings"] = {}
})

async function draw() {
    const plugins = renderWithPlugins(<PluginTrayManager place="sidebar" />)
    await user.click(await screen.findByRole("button", { name: "Debug" }))
    // The line is spread last, so a time of its own would replace the default one.
    const log = (line: SentPluginEvents["debug:log"]) => plugins.sendFromPlugin("tailor", "debug:log", { at, ...line })
    await log({ level: "info", message: "Measured", values: [{ sleeve: 60 }] })
    await log({ level: "odd", message: "Hm" })
    await user.click(await screen.findByRole("button", { name: "Debug logs" }))
    // Waits for the first row, so that the tests can use synchronous queries from here on.
    await screen.findByText("Measured")
    return { ...plugins, log }
}

const countRows = () => screen.queryAllByRole("listitem").length

test("shows what was logged before the console opened, filtered by level and search", async () => {
    await draw()
    expect(countRows()).toBe(2)
    await user.click(screen.getByRole("button", { name: "info" }))
    expect(screen.getByText("1/2")).toBeTruthy()
    await user.click(screen.getByRole("button", { name: "all" }))
    // Only the logged value contains this word, in lower case and without spaces. A match
    // therefore shows that the search covers values and ignores case and outer spaces.
    await user.type(screen.getByPlaceholderText("Search logs..."), " SLEEVE ")
    // The console defers the search text, so the list may follow the input late.
    await waitFor(() => expect(countRows()).toBe(1))
    expect(screen.getByRole("listitem").textContent).toContain('"sleeve": 60')

    const copied = vi.spyOn(navigator.clipboard, "writeText")
    vi.stubGlobal("isSecureContext", true)
    await user.click(screen.getByRole("button", { name: "Copy" }))
    // The search still hides the second line, yet both are copied.
    expect(copied).toHaveBeenCalledWith(`[${at}] [info] Measured\n[${at}] [odd] Hm`)
})

test("keeps the last 500 lines until they are cleared or the plugin is unloaded", async () => {
    const { push, sendFromPlugin, log } = await draw()
    const event = { type: "debug:log", extensionId: "tailor", payload: { level: "log", message: "Stitch", at } }
    // With the two lines from `draw`, this makes 501, so the oldest one, "Measured", has to go.
    await push("plugin", { type: "plugin:batch-events", extensionId: "", payload: { events: Array(499).fill(event) } })
    expect(screen.getByText("500/500")).toBeTruthy()
    expect(screen.queryByText("Measured")).toBeNull()
    await sendFromPlugin("tailor", "debug:clear", {})
    expect(screen.getByText("No logs")).toBeTruthy()
    await log({ level: "log", message: "Again" })
    await user.click(screen.getByRole("button", { name: "Clear" }))
    expect(screen.getByText("No logs")).toBeTruthy()
    await push("plugin-unloaded", "tailor")
    expect(screen.queryByPlaceholderText("Search logs...")).toBeNull()
})

test("closes a console, which keeps its lines, and reloads the extension", async () => {
    await draw()
    expect(screen.getByRole("region", { name: "Debug logs of The Tailor" })).toBeTruthy()
    await user.click(screen.getByRole("button", { name: "Close" }))
    expect(screen.queryByPlaceholderText("Search logs...")).toBeNull()
    await user.click(screen.getByRole("button", { name: "Debug" }))
    await user.click(await screen.findByRole("button", { name: "Reload" }))
    await waitFor(() => expect(server.events).toContain('POST /extensions/external/reload {"id":"tailor"}'))
    await user.click(screen.getByRole("button", { name: "Debug logs" }))
    // The line has outlasted both the closed console and the reload request. Only clearing or
    // unloading drops it.
    expect(screen.getByText("Measured")).toBeTruthy()
})

test("a console is moved by its header and resized at its lower edge", async () => {
    await draw()
    const shown = screen.getByRole("region", { name: "Debug logs of The Tailor" })
    const drag = (handle: Element | null, clientX: number, clientY: number) => {
        // Starting at 0, 0 makes the coordinates of the move equal to the distance.
        fireEvent.pointerDown(handle as Element, { clientX: 0, clientY: 0 })
        fireEvent.pointerMove(handle as Element, { clientX, clientY })
        fireEvent.lostPointerCapture(handle as Element)
    }
    // A click on a button doesn't move the console.
    drag(screen.getByRole("button", { name: "Close" }), 20, 10)
    expect(shown.style).toMatchObject({ left: "88px", top: "84px", height: "520px" })
    drag(shown.firstElementChild, 20, 10)
    // Only the vertical distance counts: 520 - 40 is 480, and the 50 to the right changes nothing.
    drag(shown.lastElementChild, 50, -40)
    expect(shown.style).toMatchObject({ left: "108px", top: "94px", height: "480px" })
})

test("keeps a console within the viewport", () => {
    const window = { width: 1280, height: 800 }
    expect(getFirstFrame(0, window)).toEqual({ left: 88, top: 84, height: 520 })
    const second = getFirstFrame(1, window)
    expect(second).toEqual({ left: 116, top: 112, height: 520 })
    // The left edge rises to the margin of 12. The top is limited to 800 - 520 - 12 = 268.
    expect(moveFrame(second, { x: -50, y: 900 }, window)).toEqual({ left: 12, top: 268, height: 520 })
    // From the top at 112, 800 - 112 - 12 = 676 pixels are left.
    expect(resizeFrame(second, 900, window).height).toBe(676)
    expect(resizeFrame(second, 10, window).height).toBe(280)
    // The usual width doesn't fit, so the left edge falls back to the margin. The top drops from
    // 84 to 600 - 520 - 12 = 68.
    expect(getFirstFrame(0, { width: 390, height: 600 })).toEqual({ left: 12, top: 68, height: 520 })
    // Only 400 - 112 - 12 = 276 pixels would be left, so the minimum height of 280 wins. The top
    // then moves up to 400 - 280 - 12 = 108.
    expect(keepInViewport(second, { width: 700, height: 400 })).toEqual({ left: 12, top: 108, height: 280 })
})
