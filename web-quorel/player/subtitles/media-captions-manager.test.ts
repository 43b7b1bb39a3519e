import { beforeEach, expect, test, vi } from "vitest"
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { VIDEO_CORE_SETTINGS_DEFAULTS } from "@/core/state/video-core-settings"
import { MediaCaptionsManager } from "./media-captions-manager"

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

const vtt = (text: string) => `WEBVTT\n\n00:00.000 --> 00:20.000\n${text}\n`

async function show(tracks: SubtitleFileTrack[], fetchAndConvertToVTT = vi.fn(async () => vtt("Converted"))) {
    const stage = document.createElement("div")
    const videoElement = document.createElement("video")
    stage.append(videoElement)
    document.body.append(stage)
    const manager = new MediaCaptionsManager({
        videoElement,
        tracks,
        settings: VIDEO_CORE_SETTINGS_DEFAULTS,
        fetchAndConvertToVTT,
        sendTranslateRequest: vi.fn(),
        translateTargetLang: null,
    })
    await new Promise<void>((resolve) => manager.setTracksLoadedEventListener(() => resolve()))
    return { manager, stage, fetchAndConvertToVTT }
}

test("shows escaped markup as text instead of creating elements", async () => {
    const { stage } = await show([
        { type: "vtt", content: vtt('<i>See</i> &lt;img src="x" onerror="alert()"&gt; &amp; go') },
    ])
    expect(stage.textContent).toBe('See <img src="x" onerror="alert()"> & go')
    expect(stage.querySelector("i")).not.toBeNull()
    expect(stage.querySelector("img")).toBeNull()
})

test("shows the default track if no track is in the user's language", async () => {
    const { manager, stage } = await show([
        { type: "vtt", language: "fre", content: vtt("Bonjour") },
        { type: "vtt", language: "ger", content: vtt("Hallo"), default: true },
    ])
    expect(manager.getSelectedTrackIndexOrNull()).toBe(1)
    expect(stage.textContent).toBe("Hallo")
})

test("converts a file only once, unless the conversion failed and the user selects the track again", async () => {
    const convert = vi.fn(async () => vtt("Converted")).mockRejectedValueOnce(new Error("The server is busy"))
    const { manager, stage } = await show([{ type: "srt", src: "/subtitles.srt" }], convert)
    const context = document.createElement("canvas").getContext("2d") as CanvasRenderingContext2D
    await manager.renderToCanvas(context, 100, 100, 100)
    expect(convert).toHaveBeenCalledOnce()

    await Promise.all([manager.selectTrack(0), manager.selectTrack(0)])
    expect(stage.textContent).toBe("Converted")
    expect(manager.getTrackContent(0)).toBe(vtt("Converted"))
    expect(convert).toHaveBeenCalledTimes(2)
})
