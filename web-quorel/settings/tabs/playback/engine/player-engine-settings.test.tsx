/*
 * Tests the engine settings against a fake server, with the state set directly in the app store.
 * Requests and toasts land in one list, server.events, so a test can check both their content and
 * their order. Each test first fills the server status through open, then acts on the rendered
 * fields.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ServerSettings } from "@/core/records/server-settings"
import { appStore } from "@/core/state/app-store"
import { MPV_CORE_SETTINGS_DEFAULTS, mpvCoreSettingsAtom } from "@/core/state/mpv-core-settings"
import { serverStatusAtom } from "@/core/state/server-status"
import { PlayerEngineSettings } from "./player-engine-settings"

const server = createFakeServer()
const PATCH = "PATCH /settings/path"
const SUCCESS = "success: Settings updated"

// The store is shared by the tests, so both atoms are reset to keep one test's settings out of the
// next.
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mpvCoreSettingsAtom, MPV_CORE_SETTINGS_DEFAULTS)
})

/**
 * The status must be set before rendering, because the component reads the engine and logging
 * values from it.
 */
async function open(mediaPlayer: ServerSettings["mediaPlayer"]) {
    appStore.set(serverStatusAtom, { settings: { mediaPlayer } })
    await renderOnTestPage(<PlayerEngineSettings />)
}

/**
 * The radio's name is the text of its whole card, which starts with the title, so the pattern
 * matches just the beginning.
 */
const engine = (name: string) => screen.getByRole("radio", { name: new RegExp(`^${name}`) })
const isChosen = (name: string) => engine(name).getAttribute("aria-checked") === "true"
const exportLogs = () => fireEvent.click(screen.getByRole("button", { name: "Export logs" }))

test("changes the engine, and disables the choice until the server has saved it", async () => {
    // The reply lacks mpvVortaLogging, so the export button is expected to be absent at the end,
    // although logging was on at the start.
    server.replies[PATCH] = { settings: { mediaPlayer: { mpvVortaEnabled: true } } }
    await open({ mpvVortaLogging: true })
    expect(screen.queryByText("Enable logging")).toBeNull()
    // VideoCore is already chosen here. The exact event list below proves that this click sends
    // nothing.
    fireEvent.click(engine("VideoCore"))
    fireEvent.click(engine("MpvCore"))
    await waitFor(() => expect(engine("VideoCore").hasAttribute("disabled")).toBe(true))
    await waitFor(() => expect(server.events).toContain(SUCCESS))
    expect(server.events).toEqual([`${PATCH} {"path":"mediaPlayer.mpvVortaEnabled","value":true}`, SUCCESS])
    expect(isChosen("MpvCore")).toBe(true)
    expect(screen.queryByRole("button", { name: "Export logs" })).toBeNull()
})

test("reverts changes if the request fails", async () => {
    server.refused.add(PATCH)
    await open({ mpvVortaEnabled: true })
    const logging = screen.getByRole("switch", { name: "Enable logging" })
    fireEvent.click(logging)
    await waitFor(() => expect(server.events.at(-1)).toContain("error"))
    expect(server.events[0]).toBe(`${PATCH} {"path":"mediaPlayer.mpvVortaLogging","value":true}`)
    await waitFor(() => expect(logging.getAttribute("aria-checked")).toBe("false"))

    fireEvent.click(engine("VideoCore"))
    // The new choice shows at once, before the server refuses it. Then the stored engine returns.
    expect(isChosen("VideoCore")).toBe(true)
    await waitFor(() => expect(isChosen("MpvCore")).toBe(true))
})

test("stores MpvCore's options on this device without changing its other settings", async () => {
    const settings = { ...MPV_CORE_SETTINGS_DEFAULTS, deband: true }
    appStore.set(mpvCoreSettingsAtom, settings)
    await open({ mpvVortaEnabled: true })
    fireEvent.change(screen.getByLabelText("Custom MPV Options"), { target: { value: "hwdec=no\n" } })
    expect(appStore.get(mpvCoreSettingsAtom)).toEqual({ ...settings, customMpvConfig: "hwdec=no\n" })
})

// The cases are a missing bridge, a success, an error without text, which needs the fallback
// message, and an error whose IPC prefix must be removed.
test.each([
    [undefined, "error: MpvCore is not available"],
    [async () => "/logs.zip", "success: MpvCore logs exported"],
    [() => Promise.reject(new Error("")), "error: Failed to export MpvCore logs"],
    [
        () => Promise.reject(new Error("Error: Error invoking remote method 'mpvcore:export-logs': There are no logs")),
        "error: There are no logs",
    ],
])('exporting the logs with %s shows "%s"', async (exportsLogs, told) => {
    if (exportsLogs) vi.stubGlobal("desktopBridge", { mpvCore: { exportLogs: exportsLogs } })
    await open({ mpvVortaEnabled: true, mpvVortaLogging: true })
    exportLogs()
    await waitFor(() => expect(server.events).toEqual([told]))
    // The button must become usable again after failures too.
    await waitFor(() =>
        expect(screen.getByRole("button", { name: "Export logs" }).hasAttribute("disabled")).toBe(false),
    )
})
