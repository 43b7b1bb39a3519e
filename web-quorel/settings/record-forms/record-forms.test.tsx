/*
 * Runs four settings panels against a fake server and checks what they show and what they send.
 * `open` sets the reply, renders a panel and waits for its save button; `readSent` waits for the
 * PATCH request and returns its settings. The first test goes through a table of pages, and the
 * others take up failed saves, changes from another device, conditional fields, defaults and
 * failed loads. The server and `appStore` are shared by the tests, so the store is put back after
 * each one.
 */
import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import type { ComponentType } from "react"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { chooseOption } from "@/ui/fields/choose-option"
import { settingsEditsAtom } from "../frame/settings-edits"
import { DebridSettingsPanel } from "./debrid-settings-panel"
import { DummyDebridPanel } from "./dummy-debrid-panel"
import { TorrentstreamSettingsPanel } from "./torrentstream-settings-panel"
import { TranscodingSettingsPanel } from "./transcoding-settings-panel"

// An empty router object is enough to render the panels here without real navigation.
vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({}) }))

const server = createFakeServer()

// The server status and unsaved edits live in the shared store. Left there, the dummy flag or a
// typed path would carry over to the next test.
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(settingsEditsAtom, {})
})

/**
 * The reply has to be in place before rendering, because the panel asks for its settings as it
 * mounts. `findAllByRole` allows for more than one save button.
 */
async function open(Panel: ComponentType, path: string, record: object) {
    server.replies[`GET ${path}`] = record
    const { push } = renderWithServerEvents(<Panel />)
    await screen.findAllByRole("button", { name: "Save" })
    const user = userEvent.setup()
    return {
        push,
        user,
        press: (name: string) => user.click(screen.getByRole("button", { name })),
        // Clears the events first, so that later assertions see only what happened from this save
        // on. With the dummy panel open there are two save buttons, and the last one belongs to
        // the dummy form, which is drawn below the other.
        async save() {
            server.events = []
            await user.click(screen.getAllByRole("button", { name: "Save" }).at(-1) as HTMLElement)
        },
    }
}

/**
 * Saving is asynchronous, so this waits until at least one PATCH has arrived. It returns the
 * settings of the first one, not the latest.
 */
async function readSent(path: string) {
    const getSaves = () => server.getBodies(`PATCH ${path}`)
    await waitFor(() => expect(getSaves()).not.toEqual([]))
    return getSaves()[0].settings
}

interface Page {
    Panel: ComponentType
    path: string
    stored: object
    /** Label of the switch that the test toggles. */
    label: string
    /** The record that the test expects in the request. */
    sent: object
    toast: string
}

/**
 * Holds values that the form shows differently, such as "none", and `isNew`, for which it has no
 * field. They have to come back unchanged when only a switch is toggled.
 */
const DEBRID = { id: 0, provider: "none", streamPreferredResolution: "", apiKey: null, isNew: false }
/**
 * `cached` starts as false so that one click makes it true. The zeros check that falsy values
 * survive the save.
 */
const DUMMY = { profileName: "Slow", files: [{ name: "a.mkv", size: 0 }], cached: false, jitterMs: 0 }
/**
 * The port has to stay 0, since the default of 43213 is meant for a missing value.
 */
const TORRENTSTREAM = { preferredResolution: "", addToLibrary: true, torrentClientPort: 0, downloadDir: null }

/**
 * Three pages expect the stored record plus the toggled switch. The transcoding page also expects
 * converted values: "none" becomes "cpu", and the stored pre-transcoding fields and the 4 threads
 * are sent as false, "" and 0.
 */
const PAGES: Page[] = [
    {
        Panel: DebridSettingsPanel,
        path: "/debrid/settings",
        stored: DEBRID,
        label: "Include streaming in anime lists",
        sent: { ...DEBRID, includeDebridStreamInLibrary: true },
        toast: "Settings saved",
    },
    {
        Panel: DummyDebridPanel,
        path: "/debrid/dummy/settings",
        stored: DUMMY,
        label: "Cache available",
        sent: { ...DUMMY, cached: true },
        toast: "Dummy profile saved",
    },
    {
        Panel: TranscodingSettingsPanel,
        path: "/mediastream/settings",
        stored: {
            transcodeHwAccel: "none",
            preTranscodeEnabled: true,
            preTranscodeLibraryDir: "/a",
            transcodeThreads: 4,
        },
        label: "Direct play only",
        sent: {
            directPlayOnly: true,
            transcodeHwAccel: "cpu",
            transcodePreset: "fast",
            transcodeHwAccelCustomSettings: expect.stringContaining("-hwaccel"),
            preTranscodeEnabled: false,
            preTranscodeLibraryDir: "",
            transcodeThreads: 0,
        },
        toast: "Settings saved",
    },
    {
        Panel: TorrentstreamSettingsPanel,
        path: "/torrentstream/settings",
        stored: TORRENTSTREAM,
        label: "Include streaming in anime lists",
        sent: { ...TORRENTSTREAM, includeInLibrary: true },
        toast: "Settings saved",
    },
]

test.each(PAGES)("$path: sends the whole record with the changed value", async (page) => {
    const { user, save } = await open(page.Panel, page.path, page.stored)
    // Opening a page must not count as a change, even though some values are converted for
    // display.
    expect(screen.queryByText("You have unsaved changes.")).toBeNull()
    await user.click(screen.getByRole("switch", { name: page.label }))
    await save()
    expect(await readSent(page.path)).toEqual(page.sent)
    await waitFor(() =>
        expect(server.events.filter((event) => event.startsWith("success"))).toEqual([`success: ${page.toast}`]),
    )
})

test("changes stay marked as unsaved until they have been saved successfully", async () => {
    const page = await open(TranscodingSettingsPanel, "/mediastream/settings", {})
    await page.user.type(screen.getByLabelText("FFmpeg path"), "/bin/ffmpeg")
    server.refused.add("PATCH /mediastream/settings")
    await page.save()
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    // A refused save has to leave the edit marked, or the user would take the typed path for
    // saved.
    expect(screen.getByText("You have unsaved changes.")).toBeDefined()

    server.refused.clear()
    // The GET reply is set by hand to the saved path, so that a fetch from here on agrees with
    // what was sent.
    server.replies["GET /mediastream/settings"] = { ffmpegPath: "/bin/ffmpeg" }
    await page.save()
    await waitFor(() => expect(screen.queryByText("You have unsaved changes.")).toBeNull())
    expect(screen.getByLabelText<HTMLInputElement>("FFmpeg path").value).toBe("/bin/ffmpeg")
})

test("shows settings that another device has saved, without overwriting edited fields", async () => {
    const path = "/mediastream/settings"
    const page = await open(TranscodingSettingsPanel, path, { ffmpegPath: "/old" })
    const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
    // Typing appends to the stored text, so the field becomes "/old/mine".
    await page.user.type(field("FFmpeg path"), "/mine")
    server.replies[`GET ${path}`] = { ffmpegPath: "/new", ffprobePath: "/theirs" }
    await page.push("settings-changed")
    await waitFor(() => expect(field("FFprobe path").value).toBe("/theirs"))
    // The edited field keeps its text over the server's "/new", while the untouched one has taken
    // the new value.
    expect(field("FFmpeg path").value).toBe("/old/mine")

    // Another device has saved these settings, and the page hasn't been notified.
    server.replies[`GET ${path}`] = { ffprobePath: "/latest" }
    // No message is pushed before this save, so "/latest" can reach the request only if saving
    // reads the record again and merges the edit into it.
    await page.save()
    expect(await readSent(path)).toMatchObject({ ffmpegPath: "/old/mine", ffprobePath: "/latest" })
})

test("the template for custom acceleration is JSON, and is kept when another option is chosen", async () => {
    const page = await open(TranscodingSettingsPanel, "/mediastream/settings", {})
    await chooseOption("Hardware acceleration", "Custom")
    const template = screen.getByLabelText<HTMLTextAreaElement>("Custom settings (JSON)").value
    expect(JSON.parse(template)).toEqual({
        name: "",
        decodeFlags: ["-hwaccel", "", "-hwaccel_output_format", ""],
        encodeFlags: ["-c:v", "", "-preset", "", "-pix_fmt", "yuv420p"],
        scaleFilter: "scale=%d:%d",
    })
    // The textarea disappears with this choice, but its text still has to be part of what is
    // saved.
    await chooseOption("Hardware acceleration", "VAAPI")
    expect(screen.queryByLabelText("Custom settings (JSON)")).toBeNull()
    await page.save()
    expect(await readSent("/mediastream/settings")).toMatchObject({
        transcodeHwAccel: "vaapi",
        transcodeHwAccelCustomSettings: template,
    })
})

test("the simulated debrid service needs no API key, and shows its profile once selected", async () => {
    // Without this flag the dummy option isn't offered and its panel isn't drawn.
    appStore.set(serverStatusAtom, { featureFlags: { dummyDebrid: true } })
    server.replies["GET /debrid/dummy/settings"] = { profileName: "Slow" }
    const page = await open(DebridSettingsPanel, "/debrid/settings", { provider: "torbox", apiKey: "secret" })
    await chooseOption("Provider", "Dummy Debrid")
    expect(screen.queryByLabelText("API Key")).toBeNull()
    const files = await screen.findByLabelText("Files")

    // In the syntax of user-event, `{{` types a single brace, so the first text is `{}`: valid
    // JSON, but not an array.
    for (const [text, reason] of [
        ["{{}", "Expected a JSON array"],
        ["oops", "Invalid JSON"],
    ] as const) {
        await page.user.clear(files)
        await page.user.type(files, text)
        await page.save()
        await screen.findByText(reason)
        // No event at all means that validation stopped the save before a success or an error
        // could be reported.
        expect(server.events).toEqual([])
    }
    // An empty textarea is valid and is sent as an empty list.
    await page.user.clear(files)
    await page.save()
    expect(await readSent("/debrid/dummy/settings")).toMatchObject({ files: [], profileName: "Slow" })

    // The first save button belongs to the outer debrid form, where the chosen provider is still
    // unsaved. The stored key "secret" is expected to be sent as an empty string.
    await page.user.click(screen.getAllByRole("button", { name: "Save" })[0] as HTMLElement)
    expect(await readSent("/debrid/settings")).toMatchObject({ provider: "dummy", apiKey: "" })
})

test("saves the default port if the field is empty", async () => {
    const page = await open(TorrentstreamSettingsPanel, "/torrentstream/settings", { torrentClientPort: 5000 })
    // The port field is in a section that has to be opened first.
    await page.press("Torrent Client")
    await page.user.clear(await screen.findByLabelText("Port"))
    await page.save()
    // The expected port is the schema's default, not the stored 5000.
    expect(await readSent("/torrentstream/settings")).toMatchObject({ torrentClientPort: 43213 })
})

test("lets the user retry if the settings fail to load", async () => {
    const request = "GET /torrentstream/settings"
    server.refused.add(request)
    renderWithServerEvents(<TorrentstreamSettingsPanel />)
    const retry = await screen.findByRole("button", { name: "Retry" })
    // The request has to be accepted again and have a reply before the click, since retrying sends
    // it at once. An empty record is enough to draw the form.
    server.refused.clear()
    server.replies[request] = {}
    await userEvent.click(retry)
    await screen.findByRole("button", { name: "Save" })
})
