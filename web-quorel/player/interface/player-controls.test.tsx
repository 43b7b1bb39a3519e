import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { MEDIA_CORE_PREFERENCES_DEFAULTS, mediaCorePreferencesAtom } from "@/core/state/media-core-preferences"
import { serverStatusAtom } from "@/core/state/server-status"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { watchPartyChatUnreadCountAtom } from "@/playback/covena/watch-party-chat-state"
import { Anime4KManager } from "../picture/anime4k-manager"
import { PreviewManager } from "../picture/preview-manager"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer } from "../stream/hls-player"
import { SubtitleManager } from "../subtitles/subtitle-manager"
import {
    click,
    createPagePlayer,
    createPlayerServer,
    FILM,
    isFullscreen,
    loadVideo,
    message,
    press,
    STREAM,
    watch,
} from "./open-test-player"

vi.mock("../stream/hls-player")

const server = createPlayerServer()

/** Selects options in a section of the open settings menu, and returns to the menu's top level. */
function choose(section: string, ...options: (string | RegExp)[]) {
    click(new RegExp(`^${section}`))
    for (const option of options) click(option)
    click(section)
}

test("the menus tell the page which quality, source and subtitles the user has selected", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const told = { onHlsQualityChange: vi.fn(), onVideoSourceChange: vi.fn(), onSubtitlePreferenceChange: vi.fn() }
    const { rerender } = await renderOnTestPage(createPagePlayer({ ...STREAM, streamType: "hls" }, told))
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    const levels = [1080, 480].map((height) => ({ height, bitrate: height * 1000 }))
    act(() => hls.report("hlsManifestParsed", { levels, audioTracks: [] }))
    click("Quality")
    click(/^480p/)
    expect(hls.player.currentLevel).toBe(1)
    expect(told.onHlsQualityChange).toHaveBeenCalledExactlyOnceWith("480p")

    const videoSources = ["1080p", "720p"].map((resolution, index) => ({ index, resolution }))
    const { subtitleTracks } = FILM
    rerender(createPagePlayer({ ...STREAM, id: "b", videoSources, subtitleTracks }, told))
    click("720p")
    expect(told.onVideoSourceChange).toHaveBeenCalledExactlyOnceWith(videoSources[1])
    await loadVideo()
    click("Subtitles")
    click("French")
    click("Off")
    expect(told.onSubtitlePreferenceChange.mock.calls).toEqual([[{ label: "French" }], [null]])
})

test("each key for seeking jumps to its position, shows it and continues playback", async () => {
    const { video, goTo } = await watch()
    const expected = {
        KeyA: [70, "1:10 / 16:40"],
        ArrowLeft: [98, "1:38 / 16:40"],
        KeyE: [900, "Chapter: Ending"],
        KeyQ: [0, "Chapter: Opening"],
        Home: [0, "Beginning"],
        End: [1000, "End"],
        Digit3: [300, "5:00 / 16:40"],
        Comma: [100 - 1 / 24, "Previous Frame"],
    }
    const jumps = Object.keys(expected).map((code) => {
        goTo(100)
        press(code)
        fireEvent.timeUpdate(video)
        return [code, [video.currentTime, message()]]
    })
    expect(Object.fromEntries(jumps)).toEqual(expected)
    expect(video.paused).toBe(false)
})

test("keys change the volume, the speed and the tracks", async () => {
    const { video, audioTracks } = await watch()
    const after = (code: string, options = {}) => {
        press(code, options)
        return message() ?? (video.muted ? "muted" : video.volume)
    }
    expect(["ArrowDown", "KeyM", "ArrowUp"].map((code) => after(code))).toEqual([0.95, "muted", 1])
    expect(after("BracketLeft")).toBe("Speed: 0.90x")
    expect(after("ArrowUp", { shiftKey: true })).toBe("Volume Boost: 125%")
    expect(after("ArrowUp", { shiftKey: true })).toBe("Volume Boost: 150%")
    await screen.findByText("English line")
    expect(after("KeyJ")).toBe("Subtitles: French")
    await screen.findByText("French line")
    expect(after("KeyK")).toBe("Audio: Commentary")
    expect(audioTracks[1]?.enabled).toBe(true)
})

test("keys show statistics and the episode's characters", async () => {
    await watch()
    press("KeyZ")
    await screen.findByText("Stats for Nerds")
    press("KeyH")
    screen.getByText("Characters")
})

test.each([1280, 390])(
    "in a window %d pixels wide, the control bar's buttons have their effects",
    async (innerWidth) => {
        vi.stubGlobal("innerWidth", innerWidth)
        const { video, audioTracks, goTo } = await watch()
        goTo(100)
        click("Pause")
        click("Mute")
        click("Full screen")
        expect([video.paused, video.muted, isFullscreen()]).toEqual([true, true, true])
        click("Play")
        expect(video.paused).toBe(false)
        click(/^1:40/)
        screen.getByRole("button", { name: /^-15:00/ })
        click("Audio")
        click("Commentary")
        expect([audioTracks[1]?.enabled, video.currentTime]).toEqual([true, 99])
    },
)

test("a click on the video pauses it unless a menu is open, and a double click enters full screen", async () => {
    // Otherwise, the clicks could be too far apart on a busy machine.
    vi.useFakeTimers({ toFake: ["performance"] })
    const { video } = await watch()
    const clickVideo = () => {
        fireEvent.click(video)
        return [video.paused, isFullscreen()]
    }
    click("Settings")
    expect(clickVideo()).toEqual([false, false])
    click("Settings")
    vi.advanceTimersByTime(1000)
    expect([clickVideo(), clickVideo()]).toEqual([
        [true, false],
        [false, true],
    ])
})

test("the control bar is visible while the video is paused, a menu is open or the pointer is over the bar", async () => {
    await watch()
    const bar = document.querySelector("[data-vc-element=control-bar]") as HTMLElement
    const isVisibleAfter = (change: () => unknown) => {
        act(() => void change())
        return bar.dataset.vcStateVisible === "true"
    }
    const changes = [
        () => press("Space"),
        () => press("Space"),
        () => click("Settings"),
        () => click("Settings"),
        () => bar.dispatchEvent(new PointerEvent("pointerenter")),
        () => bar.dispatchEvent(new PointerEvent("pointerleave")),
    ]
    expect(changes.map(isVisibleAfter)).toEqual([true, false, true, false, true, false])
})

test("the settings menu changes the speed, upscaling, the volume boost and what happens automatically", async () => {
    const upscale = vi.spyOn(Anime4KManager.prototype, "setOption")
    const { store, video, goTo } = await watch()
    press("BracketRight")
    goTo(100)
    // The current speed is a button that opens its section of the menu.
    click("1.10x")
    click("1.5")
    expect(video.playbackRate).toBe(1.5)
    click("Playback Speed")
    choose("Anime4K", "Mode B")
    expect(upscale.mock.lastCall?.[0]).toBe("mode-b")
    choose("Volume Boost", "150%")
    choose("Auto Play", "Off")
    choose("Auto Next", "Off")
    const changes = { playbackRate: 1.5, volumeBoost: 1.5, autoPlay: false, autoNext: false }
    expect(store.get(mediaCorePreferencesAtom)).toEqual({ ...MEDIA_CORE_PREFERENCES_DEFAULTS, ...changes })
})

test("a button skips openings and the user's own patterns, and a setting skips them automatically", async () => {
    const { store, video, goTo } = await watch()
    // While the video plays, the button is only visible for a moment.
    click("Pause")
    goTo(10)
    click("Skip Opening")
    expect(video.currentTime).toBe(90)
    act(() => store.set(mediaCorePreferencesAtom, { ...MEDIA_CORE_PREFERENCES_DEFAULTS, skipPatterns: "^part" }))
    click("Skip Part A")
    expect(video.currentTime).toBe(900)
    click("Settings")
    choose("Skip OP/ED", "On")
    expect([video.currentTime, message()]).toEqual([1000, "Skipped Ending"])
})

test("without chapters, a key and a button skip the opening at the times that the page provides", async () => {
    const aniSkipData = { op: { interval: { startTime: 60, endTime: 150 } } }
    await renderOnTestPage(createPagePlayer(STREAM, { aniSkipData }))
    const { video, goTo } = await loadVideo()
    click("Pause")
    goTo(70)
    press("KeyD")
    expect(video.currentTime).toBe(150)
    goTo(80)
    click("Skip Opening")
    expect(video.currentTime).toBe(150)
})

test("the timeline shows the position and what is under the pointer, and its markers seek to the ends of chapters", async () => {
    const loadThumbnail = vi.spyOn(PreviewManager.prototype, "retrievePreviewForSegment").mockResolvedValue("/125.webp")
    const { video, goTo } = await watch()
    const timeline = screen.getByRole("slider", { name: "Video playback time" })
    goTo(250)
    expect(timeline.getAttribute("aria-valuetext")).toBe("25%")
    timeline.getBoundingClientRect = () => new DOMRect(0, 0, 100, 32)
    fireEvent.pointerMove(timeline, { clientX: 50 })
    expect(document.querySelector("[data-vc-element=preview-tooltip]")?.textContent).toBe("Part A8:20")
    expect((await screen.findByAltText("Preview")).getAttribute("src")).toBe("/125.webp")
    expect(loadThumbnail.mock.lastCall?.[0]).toBe(125)
    click("Seek to end of chapter 1")
    expect(video.currentTime).toBe(90)
})

test("guests in a watch party can't seek on the timeline or skip the opening", async () => {
    const { store, video, goTo } = await watch()
    click("Pause")
    const guest = { hostConnectionStatus: { peerId: "ren" }, currentWatchPartySession: { participants: { ren: {} } } }
    act(() => store.set(covenaStatusAtom, guest))
    goTo(10)
    const timeline = screen.getByRole("slider", { name: "Video playback time" })
    Object.assign(timeline, { setPointerCapture: () => {}, getBoundingClientRect: () => new DOMRect(0, 0, 100, 32) })
    fireEvent.pointerDown(timeline, { clientX: 50 })
    fireEvent.pointerMove(timeline, { clientX: 60 })
    fireEvent.lostPointerCapture(timeline)
    click("Seek to end of chapter 1")
    expect(video.currentTime).toBe(10)
    expect(screen.queryByRole("button", { name: "Skip Opening" })).toBeNull()
})

test("captions follow the selected track, delay and styles", async () => {
    const { goTo } = await watch()
    const captions = () => document.getElementById("video-core-captions-overlay")
    click("Subtitles")
    click("French")
    await waitFor(() => expect(captions()?.textContent).toBe("French line"))
    click("Caption Styles")
    choose("Text Color", "Yellow")
    choose("Font Size", "Large")
    expect(captions()?.style.cssText).toMatch(/--cue-color: #FFD700.*--cue-font-size: .* 5.7\)/)

    click("Caption Styles")
    goTo(20.4)
    const delay = (option: string) => {
        choose("Subtitle Delay", option)
        return captions()?.textContent
    }
    expect([delay("+0.5"), delay("0s"), delay("1.0s")]).toEqual(["French line", "", "French line"])
    click("Subtitles")
    click("Off")
    expect(captions()?.textContent).toBe("")
})

test("passes changed subtitle styles to the renderer", async () => {
    const update = vi.spyOn(SubtitleManager.prototype, "updateSettings")
    await watch({ subtitleTracks: null })
    click("Settings")
    click(/^Subtitle Styles/)
    click("On")
    choose("Text Color", "Yellow")
    click(/^Font ?Default/)
    fireEvent.change(screen.getByLabelText("File Name"), { target: { value: "Noto.woff2" } })
    click("Save")
    const styles = { enabled: true, primaryColor: "#FFD700", fontName: "Noto.woff2" }
    expect(update.mock.lastCall?.[0].subtitleCustomization).toEqual(styles)
})

test("in a watch party, a button shows the number of unread messages and opens the chat", async () => {
    const { store } = await watch()
    act(() => {
        store.set(covenaStatusAtom, { isHost: true, currentWatchPartySession: { participants: {} } })
        store.set(watchPartyChatUnreadCountAtom, 2)
    })
    const button = screen.getByRole("button", { name: "Watch party chat" })
    expect([button.textContent, message()]).toEqual(["2", "New chat message (2)"])
    fireEvent.click(button)
    await screen.findByPlaceholderText("Type a message...")
    expect(button.textContent).toBe("")
})

test("the settings menu changes the timeline and the colors", async () => {
    await watch()
    const look = () => ({
        markers: screen.queryAllByRole("button", { name: /^Seek to end/ }).length,
        highlights: document.querySelectorAll("[data-vc-highlighted-state=true]").length,
        filter: document.querySelector<HTMLElement>("[style*='--picture-filter']")?.style.cssText,
    })
    expect(look()).toEqual({ markers: 2, highlights: 2, filter: "--picture-filter: none;" })
    click("Settings")
    click("Player Appearance")
    for (const name of ["Show Chapter Markers", "Highlight Skipped Chapters", "Increase Saturation"]) {
        fireEvent.click(screen.getByRole("switch", { name }))
    }
    expect(look()).toEqual({ markers: 0, highlights: 0, filter: expect.stringContaining("saturate(1.1)") })
})

test("saves screenshots in the folder from the settings, and asks for one if none is set", async () => {
    class DrawingCanvas {
        getContext = () => ({ drawImage: () => {} })
        convertToBlob = async (options: BlobPropertyBag) => new Blob(["picture"], options)
    }
    vi.stubGlobal("OffscreenCanvas", DrawingCanvas)
    server.replies["GET /status"] = { settings: { mediaPlayer: {} } }
    const { store } = await watch()
    const expectSaved = (dir: string) =>
        waitFor(() => expect(server.events.join()).toContain(`POST /videocore/screenshot {"dir":"${dir}"`))
    press("KeyI")
    const folder = await screen.findByRole("textbox", { name: "Screenshot Folder" })
    fireEvent.change(folder, { target: { value: "/shots" } })
    click("Save")
    await expectSaved("/shots")
    expect(server.events).toContain('PATCH /settings/media-player {"mediaPlayer":{"screenshotDir":"/shots"}}')

    act(() => store.set(serverStatusAtom, { settings: { mediaPlayer: { screenshotDir: "/stills" } } }))
    press("KeyI")
    await expectSaved("/stills")
})
