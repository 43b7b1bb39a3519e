import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { afterEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { AutoDownloaderSettings } from "@/core/records/server-settings"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { NO_EDITS } from "@/ui/form/edits"
import { AutoDownloaderSettingsForm } from "./auto-downloader-settings-form"

const server = createFakeServer()
const TOO_SHORT = "info: Interval changed to be at least 15 minutes"

function SettingsForm() {
    const [edits, setEdits] = useState(NO_EDITS)
    return <AutoDownloaderSettingsForm edits={edits} setEdits={setEdits} />
}

function showSettings(interval: number) {
    server.replies = { "GET /extensions/list/anime-torrent-provider": [] }
    renderWithServerEvents(<SettingsForm />)
    setSettings({ enabled: true, interval, provider: "x" })
    return screen.getByRole<HTMLInputElement>("spinbutton", { name: "Interval" })
}

function setSettings(autoDownloader: AutoDownloaderSettings) {
    const status = { settings: { autoDownloader }, debridSettings: { enabled: true, provider: "" } }
    server.replies["GET /status"] = status
    act(() => appStore.set(serverStatusAtom, status))
}

/** Values that the form sends for settings that were never saved. */
const UNSET = {
    provider: "",
    enabled: false,
    downloadAutomatically: false,
    enableEnhancedQueries: false,
    useDebrid: false,
}

const getSent = () => server.events.filter((event) => /^PATCH|^info/.test(event))
const readSaved = () =>
    JSON.parse(
        getSent()
            .at(-1)
            ?.replace(/^[^{]*/, "") ?? "",
    )
const save = () => userEvent.click(screen.getByRole("button", { name: "Save" }))

afterEach(() => appStore.set(serverStatusAtom, undefined))

test("saving increases an interval that is too short, and shows a single message about it", async () => {
    const interval = showSettings(5)
    expect(interval.value).toBe("5")
    await userEvent.click(screen.getByRole("switch", { name: "Strict season check" }))
    await save()
    await waitFor(() => expect(server.events).toContain("success: Settings saved"))
    expect(getSent()).toEqual([TOO_SHORT, expect.any(String)])
    expect(readSaved()).toEqual({ ...UNSET, provider: "x", interval: 15, enabled: true, enableSeasonCheck: true })
})

test.each([
    [
        { provider: "z", interval: 60, addedLater: "kept" },
        { provider: "z", addedLater: "kept" },
    ],
    [null, { provider: "y" }],
])(
    "shows the server's changes except in edited fields, and saves the edits together with the server's latest settings %j",
    async (autoDownloader, expected) => {
        const interval = showSettings(20)
        await userEvent.clear(interval)
        await userEvent.type(interval, "40")
        setSettings({ enabled: false, interval: 30, provider: "y" })
        expect(screen.getByRole("switch", { name: "Enabled" }).getAttribute("aria-checked")).toBe("false")
        expect(interval.value).toBe("40")

        // The server's settings have changed since the page received them.
        server.replies["GET /status"] = { settings: { autoDownloader } }
        await save()
        await waitFor(() => expect(getSent()).toHaveLength(1))
        expect(readSaved()).toEqual({ ...UNSET, enableSeasonCheck: false, ...expected, interval: 40 })
    },
)

test("sends nothing if the interval is empty", async () => {
    await userEvent.clear(showSettings(20))
    await save()
    expect(await screen.findByText("Must be a number of minutes")).toBeTruthy()
    expect(getSent()).toEqual([])
})

test("warns before saving if the debrid service isn't set up", async () => {
    showSettings(20)
    expect(screen.queryByText("Auto Downloader deactivated")).toBeNull()
    await userEvent.click(screen.getByRole("switch", { name: "Use Debrid service" }))
    expect(screen.getByText("Auto Downloader deactivated")).toBeTruthy()
})
