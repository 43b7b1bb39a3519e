import { act, cleanup, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { MpvCoreCommand } from "@/core/records/mpv-core-messages"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { mpvCoreShaderSettingsAtom } from "@/core/state/mpv-core-settings"
import { EventQueue } from "@/player/host/event-queue"
import { createFakeMpvVorta } from "../../../stand-in/native-player/page/fake/fake-mpv-vorta"
import { MpvCorePlayer } from "./mpv-core-player"

createFakeServer()
let fake: ReturnType<typeof createFakeMpvVorta>
let socket: FakeWebSocket
const createTempSubtitle = vi.fn(async (name: string) => `/tmp/${name}`)

beforeEach(() => {
    localStorage.clear()
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue({ drawImage: () => {} } as never)
    FakeWebSocket.install()
    socket = new FakeWebSocket("ws://server")
    socket.accept()
    fake = createFakeMpvVorta()
    vi.stubGlobal("mpvVorta", fake.bridge)
    vi.stubGlobal("desktopBridge", {
        window: { isFullscreen: async () => false, setFullscreen: () => {} },
        powerSaveBlocker: { start: async () => 1, stop: async () => {} },
        on: () => undefined,
        mpvCore: { createTempSubtitle, getAnime4KDirectory: async () => ({ directory: "/shaders", shaders: [] }) },
    })
})

afterEach(() => {
    fake.orders.end()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

async function openVideo() {
    const inbox = new EventQueue<MpvCoreCommand>()
    await renderOnTestPage(
        <WebsocketContext value={socket.asSocket()}>
            <MpvCorePlayer inbox={inbox} />
        </WebsocketContext>,
    )
    await act(async () => {
        inbox.put({ type: "open-and-await" })
        inbox.put({ type: "watch", payload: { id: "a", playbackUri: "/a.mkv", localFile: { name: "a.mkv" } } })
    })
    await screen.findByRole("button", { name: "Settings" })
    // Wait until the video has taken the focus, because that closes an open menu.
    const container = document.querySelector("[data-vc-element=container]")
    await waitFor(() => expect(document.activeElement).toBe(container))
    return userEvent.setup()
}
const isPaused = () => fake.bridge.getProperty("tovarin-mpv-core-active-0", "pause")
const commands = () => fake.orders.calls().flatMap(([operation, , words]) => (operation === "command" ? [words] : []))

test("shows the video's name, handles keys and lists the subtitle tracks", async () => {
    const user = await openVideo()
    expect(screen.getByText("a.mkv")).toBeTruthy()
    fireEvent.keyDown(document.body, { code: "Space" })
    await waitFor(async () => expect(await isPaused()).toBe(true))
    for (const code of ["KeyM", "ArrowDown"]) fireEvent.keyDown(document.body, { code })
    await screen.findByRole("button", { name: "Unmute" })
    fireEvent.keyDown(document.body, { code: "ArrowUp" })
    await screen.findByRole("button", { name: "Mute" })

    await user.click(screen.getByRole("button", { name: "Subtitles" }))
    await user.click(await screen.findByRole("button", { name: /Spanish/ }))
    await screen.findByRole("button", { name: /Spanish/, pressed: true })
    fireEvent.keyDown(document.body, { code: "KeyJ" })
    await screen.findByText("Subtitles: Off")
})

test("loads subtitles that are dropped or pasted on the video, but not other files or text pasted into a field", async () => {
    await openVideo()
    const container = document.querySelector("[data-vc-element=container]") as HTMLElement
    fireEvent.drop(container, { dataTransfer: { files: [new File(["x"], "notes.docx")] } })
    fireEvent.drop(container, { dataTransfer: { files: [new File(["1"], "film.en.SRT")] } })
    await screen.findByText("Loaded subtitle film.en.SRT")
    const field = container.appendChild(document.createElement("input"))
    fireEvent.paste(field, { clipboardData: { files: [], getData: () => "typo --> correction" } })
    fireEvent.paste(container, { clipboardData: { files: [], getData: () => "WEBVTT\n" } })
    await screen.findByText("Loaded subtitle pasted-subtitle.vtt")
    expect(createTempSubtitle).toHaveBeenCalledTimes(2)
    expect(commands()).toContainEqual(["sub-add", "/tmp/film.en.SRT", "select", "film.en.SRT"])
})

test("notifies the server when the player unmounts", async () => {
    await openVideo()
    cleanup()
    const payload = expect.objectContaining({ type: "terminated" })
    expect(socket.sent.at(-1)).toEqual({ type: "mpvcore", payload })
})

test("lists missing shader files and applies no shaders", async () => {
    const user = await openVideo()
    await user.click(screen.getByRole("button", { name: "Settings" }))
    await user.click(await screen.findByRole("button", { name: /Shaders/ }))
    await user.click(await screen.findByRole("button", { name: /Anime4K Preset/ }))
    await user.click(await screen.findByRole("button", { name: /CNN 2x Medium/ }))
    await screen.findByText("Missing: Anime4K_Upscale_CNN_x2_M.glsl")
    expect(appStore.get(mpvCoreShaderSettingsAtom)).toMatchObject({ directory: "/shaders", mode: "anime4k" })
    const sets = fake.orders.calls().flatMap(([operation, , paths]) => (operation === "setShaders" ? [paths] : []))
    expect(sets.at(-1)).toEqual([])
})

test("lists only the current render passes in the statistics, even if several have the same name", async () => {
    await openVideo()
    fireEvent.keyDown(document.body, { code: "KeyZ" })
    const statistics = (await screen.findByText("Stats for Nerds")).parentElement
    const report = (...names: string[]) => {
        const value = { fresh: names.map((desc) => ({ desc, avg: 1_000_000 })) }
        act(() => fake.orders.tell("tovarin-mpv-core-active-0", { type: "property-change", name: "vo-passes", value }))
    }
    const shown = () => [...(statistics?.querySelectorAll("li > [title]") ?? [])].map(({ textContent }) => textContent)
    report("upload", "restore", "restore", "scale")
    // The panel appears shortly before it listens for changes.
    await waitFor(() => expect(shown()).toHaveLength(4))
    report("scale", "restore")
    expect(shown()).toEqual(["scale", "restore"])
})
