/*
 * Runs the captions manager on a real stage and video element and reads the result mostly from the
 * stage's text. `play` builds a manager and returns at once, while `show` also waits until the
 * first track has loaded, so most tests start from captions that are already visible. A class with
 * a private text field takes the place of the browser's cue. Conversion and translation are
 * replaced by functions that each test controls, so that replies can fail, come late or arrive in
 * a chosen order.
 */
import { waitFor } from "@testing-library/react"
import { createStore } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { VIDEO_CORE_SETTINGS_DEFAULTS } from "@/core/state/video-core-settings"
import { getTrackMemory } from "../state/track-memory"
import { MediaCaptionsManager, type MediaCaptionsManagerOptions } from "./media-captions-manager"

/** Like the browser's `VTTCue`, keeps its text private, so that `Object.assign` can't copy it. */
class BrowserCue {
    #text: string
    constructor(
        readonly startTime: number,
        readonly endTime: number,
        text: string,
    ) {
        this.#text = text
    }
    get text() {
        return this.#text
    }
    set text(text) {
        this.#text = text
    }
}

beforeEach(() => {
    vi.stubGlobal("VTTCue", BrowserCue)
})

/**
 * The cue lasts from 0 to 20 seconds, so it is visible at the start of the video and gone at 21.
 */
const vtt = (text: string) => `WEBVTT\n\n00:00.000 --> 00:20.000\n${text}\n`

/**
 * With type `vtt` and its own content, a track is parsed directly and never reaches
 * `fetchAndConvertToVTT`.
 */
const english = { type: "vtt", language: "eng", content: vtt("Hello") }
const french = { type: "vtt", language: "fre", content: vtt("Bonjour") }

function play(tracks: SubtitleFileTrack[], options: Partial<MediaCaptionsManagerOptions> = {}) {
    const stage = document.createElement("div")
    const videoElement = document.createElement("video")
    stage.append(videoElement)
    document.body.append(stage)
    const manager = new MediaCaptionsManager({
        videoElement,
        tracks,
        settings: VIDEO_CORE_SETTINGS_DEFAULTS,
        // A conversion without a result counts as a file without captions, not as a failure.
        fetchAndConvertToVTT: async () => undefined,
        sendTranslateRequest: () => {},
        translateTargetLang: null,
        ...options,
    })
    // Registering after the constructor is early enough, because the manager first awaits its
    // caption layer before it reports the tracks.
    const whenStarted = new Promise<void>((resolve) => manager.setTracksLoadedEventListener(() => resolve()))
    return { manager, stage, whenStarted }
}

async function show(...options: Parameters<typeof play>) {
    const player = play(...options)
    await player.whenStarted
    return player
}

test("shows escaped markup as text instead of creating elements", async () => {
    const { stage } = await show([
        { type: "vtt", content: vtt('<i>See</i> &lt;img src="x" onerror="alert()"&gt; &amp; go') },
    ])
    // The entities are decoded into plain characters, while the real `<i>` tag becomes an element.
    expect(stage.textContent).toBe('See <img src="x" onerror="alert()"> & go')
    expect(stage.querySelector("i")).not.toBeNull()
    expect(stage.querySelector("img")).toBeNull()
})

test("shows the default track if no track is in the user's language", async () => {
    const { manager, stage } = await show([
        french,
        { type: "vtt", language: "ger", content: vtt("Hallo"), default: true },
    ])
    // French comes first in the list, so index 1 shows that the default flag counts more than the
    // order.
    expect(manager.getSelectedTrackIndexOrNull()).toBe(1)
    expect(manager.getSelectedTrack()).toMatchObject({ language: "ger" })
    expect(stage.textContent).toBe("Hallo")
})

test("converts a file only once, unless the conversion failed and the user selects the track again", async () => {
    // Only the first conversion fails, which is the one for the track that the manager picks when
    // it starts.
    const convert = vi
        .fn(async (_src?: string) => vtt("Converted"))
        .mockRejectedValueOnce(new Error("The server is busy"))
    const { manager, stage } = await show([{ type: "srt", src: "/subtitles.srt" }], {
        fetchAndConvertToVTT: convert,
    })
    const context = document.createElement("canvas").getContext("2d") as CanvasRenderingContext2D
    // Drawing a frame must not retry the failed track, so the number of conversions stays at one.
    await manager.renderToCanvas(context, 100, 100, 100)
    expect(convert).toHaveBeenCalledExactlyOnceWith("/subtitles.srt", undefined)

    // Both selections share one conversion, so the total is two calls rather than three. Only the
    // later selection shows the captions.
    await Promise.all([manager.selectTrack(0), manager.selectTrack(0)])
    expect(stage.textContent).toBe("Converted")
    expect(manager.getTrackContent(0)).toBe(vtt("Converted"))
    expect(convert).toHaveBeenCalledTimes(2)
})

test("the next episode uses the selected captions, or none if the user turned them off", async () => {
    // All three players share this memory, as episodes of the same series would.
    const memory = getTrackMemory(createStore(), "subtitles", { media: { id: 7 } } as never)
    const first = await show([english, french], { memory })
    expect(first.stage.textContent).toBe("Hello")
    await first.manager.selectTrack(1)
    // Destroying the manager removes the captions but leaves the remembered choice alone.
    first.manager.destroy()
    expect(first.stage.textContent).toBe("")

    // The order is reversed, so remembering only index 1 would wrongly show the English captions.
    const second = await show([french, english], { memory })
    expect(second.stage.textContent).toBe("Bonjour")
    second.manager.setNoTrack()
    expect(second.stage.textContent).toBe("")
    // English would be picked here without a memory, as in the first player, so the empty text
    // comes from the remembered "off".
    const third = await show([english, french], { memory })
    expect(third.stage.textContent).toBe("")
})

test("once the user turns translation on, requests it for the selected captions and shows it when it arrives", async () => {
    const sendTranslateRequest = vi.fn()
    const { manager, stage } = await show([english, french], { sendTranslateRequest })
    // Requests the English track at once, because it is already visible. Selecting French then
    // sends the second request.
    manager.updateShouldTranslate("es")
    await manager.selectTrack(1)
    expect(sendTranslateRequest.mock.calls.map(([, track]) => track)).toMatchObject([english, french])

    // `index` is the number of the track that was translated, not the number that the new track
    // gets.
    const receive = (index: number, text: string) => manager.addCaptionTrack({ type: "vtt", content: vtt(text), index })
    const updateMenu = vi.fn()
    manager.setTracksLoadedEventListener(updateMenu)
    // By now French has been requested, so this translation is dropped. That is why the list has
    // three tracks below, not four.
    receive(0, "Hola, a late translation")
    receive(1, "Buenos días")
    await waitFor(() => expect(stage.textContent).toBe("Buenos días"))
    expect(manager.getTracks().map(({ selected }) => selected)).toEqual([false, false, true])
    expect(updateMenu.mock.lastCall?.[0]).toHaveLength(3)
    // Showing the translated track doesn't request a translation of the translation.
    expect(sendTranslateRequest).toHaveBeenCalledTimes(2)
    // A new language requests the selected track again, which is now number 2.
    manager.updateShouldTranslate("de")
    expect(sendTranslateRequest).toHaveBeenCalledTimes(3)
    manager.setNoTrack()
    // The translation still joins the list as the fourth track, but isn't shown, because the user
    // has turned the captions off.
    receive(2, "Guten Tag")
    expect(updateMenu.mock.lastCall?.[0]).toHaveLength(4)
    expect(manager.getSelectedTrackIndexOrNull()).toBeNull()
})

test("captions follow playback, seeks and the user's delay", async () => {
    const { manager, stage } = await show([english])
    const video = stage.querySelector("video") as HTMLVideoElement
    const readAfter = (event: string, time: number) => {
        video.currentTime = time
        video.dispatchEvent(new Event(event))
        return stage.textContent
    }
    const texts = [readAfter("timeupdate", 21), readAfter("seeked", 5), readAfter("timeupdate", 24)]
    expect(texts).toEqual(["", "Hello", ""])
    // The video is still at 24, and 24 - 5 = 19 lies within the cue. The text returns without any
    // event from the video.
    manager.updateSettings({ ...VIDEO_CORE_SETTINGS_DEFAULTS, subtitleDelay: 5 })
    expect(stage.textContent).toBe("Hello")
})

test("draws the visible captions into the frames of picture-in-picture, with the user's delay", async () => {
    const settings = { ...VIDEO_CORE_SETTINGS_DEFAULTS, subtitleDelay: 5 }
    const { manager } = await show([english], { settings })
    const drawn: string[] = []
    const [nothing, measureText] = [() => {}, () => ({ width: 10 })]
    const brush = { save: nothing, restore: nothing, measureText, fillRect: nothing, strokeText: nothing }
    const fillText = (text: string) => drawn.push(text)
    const draw = (time: number) => manager.renderToCanvas({ ...brush, fillText } as never, 100, 100, time)
    // With the delay, 4 becomes -1, before the cue starts, and 24 becomes 19, shortly before it
    // ends.
    await draw(4)
    expect(drawn).toEqual([])
    await draw(24)
    expect(drawn).toEqual(["Hello"])
})

test("changed styles apply to the visible captions", async () => {
    const { manager, stage } = await show([english])
    const read = () => {
        const { style } = stage.querySelector("#video-core-captions-overlay") as HTMLElement
        return ["--cue-bg-color", "--cue-text-shadow"].map((name) => style.getPropertyValue(name))
    }
    // The last two digits of the background are its opacity: b3 is 179 of 255, about 70%. An
    // opacity of 0 gives 00 below.
    expect(read()).toEqual(["#000000b3", "1px 1px 4px #000000"])
    const captionCustomization = { backgroundColor: "#FFD700", backgroundOpacity: 0, textShadow: 0 }
    manager.updateSettings({ ...VIDEO_CORE_SETTINGS_DEFAULTS, captionCustomization })
    expect(read()).toEqual(["#FFD70000", "none"])
})

test("shows the captions that were selected last, even if an earlier file loads slowly or the library hasn't started", async () => {
    let reply = (_text: string) => {}
    const fetchAndConvertToVTT = () =>
        new Promise<string>((resolve) => {
            // Keeps the conversion open until the test calls `reply`.
            reply = resolve
        })
    const { manager, stage, whenStarted } = play([english, french, { type: "srt" }], { fetchAndConvertToVTT })
    // Selected before the caption layer exists, so the manager must show this track instead of its
    // default once it has started.
    void manager.selectTrack(1)
    await whenStarted
    expect(stage.textContent).toBe("Bonjour")
    const slow = manager.selectTrack(2)
    // This newer selection finishes while track 2 is still being converted, so the reply below
    // must not replace it.
    await manager.selectTrack(0)
    reply(vtt("Too late"))
    await slow
    expect(stage.textContent).toBe("Hello")

    const off = play([english])
    // Turning captions off also counts as a choice, so the start must not pick the English
    // default.
    off.manager.setNoTrack()
    await off.whenStarted
    expect(off.stage.textContent).toBe("")
})
