import Libass from "jassub"
import type { CastSubtitleEvent } from "../cast-types"

const DEFAULT_FONT_NAME = "roboto medium"

export const DEFAULT_SUBTITLE_HEADER = `[Script Info]
Title: Default
ScriptType: v4.00+
WrapStyle: 0
PlayResX: 640
PlayResY: 360
ScaledBorderAndShadow: yes

[V4+ Styles]
Format: Name, Fontname, Fontsize, PrimaryColour, SecondaryColour, OutlineColour, BackColour, Bold, Italic, Underline, StrikeOut, ScaleX, ScaleY, Spacing, Angle, BorderStyle, Outline, Shadow, Alignment, MarginL, MarginR, MarginV, Encoding
Style: Default,Roboto Medium,24,&H00FFFFFF,&H000000FF,&H00000000,&H00000000,0,0,0,0,100,100,0,0,1,1.3,0,2,20,20,23,0
[Events]
`

/**
 * Renders ASS subtitles over the device's video, with libass in a worker. Methods that are called before libass is
 * ready wait for it.
 */
export class SubtitleRenderer {
    /** Rejects if libass fails to start. */
    readonly ready: Promise<void>
    private readonly libass: Libass
    private styles = findStyles(DEFAULT_SUBTITLE_HEADER)

    constructor(private readonly video: HTMLVideoElement) {
        this.libass = new Libass({
            video,
            subContent: DEFAULT_SUBTITLE_HEADER,
            workerUrl: besidePage("jassub-worker.js"),
            wasmUrl: besidePage("jassub-worker.wasm"),
            modernWasmUrl: besidePage("jassub-worker-modern.wasm"),
            fonts: [],
            defaultFont: DEFAULT_FONT_NAME,
            availableFonts: { [DEFAULT_FONT_NAME]: besidePage("fonts/Roboto-Medium.ttf") },
            queryFonts: false,
        })
        const whenWorkerFails = new Promise<never>((_, reject) => {
            this.libass._worker.addEventListener("error", () => reject(new Error("its worker can't be loaded")))
        })
        this.ready = Promise.race([this.libass.ready, whenWorkerFails])
    }

    /** Replaces the header of the ASS subtitles, which also removes all subtitle events. */
    async setHeader(header: string) {
        await this.ready
        this.styles = findStyles(header)
        await this.libass.renderer.setTrack(header)
    }

    async addEvent({ startTime, duration, text, style = "Default", layer = 0 }: CastSubtitleEvent) {
        await this.ready
        await this.libass.renderer.createEvent({
            Start: startTime,
            Duration: duration,
            // Index of the style, plus one because libass inserts its own default style first.
            Style: Math.max(this.styles.indexOf(style), 0) + 1,
            Name: "",
            MarginL: 0,
            MarginR: 0,
            MarginV: 0,
            Effect: "",
            Text: text,
            ReadOrder: 0,
            Layer: layer,
        })
    }

    async addFont(url: string) {
        // Fetch the font here, because libass wouldn't report a font that can't be loaded.
        const response = await fetch(url)
        if (!response.ok) throw new Error(`${url} responded with status ${response.status}`)
        const font = new Uint8Array(await response.arrayBuffer())
        await this.ready
        await this.libass.renderer.addFonts([font])
    }

    /** Renders the subtitles again, so that changes appear even while the video is paused. */
    async redraw() {
        await this.ready
        const { currentTime: mediaTime, videoWidth: width, videoHeight: height } = this.video
        await this.libass.manualRender({ mediaTime, width, height, expectedDisplayTime: performance.now() }, true)
    }
}

/** Returns the names of the styles in an ASS header, in order. */
const findStyles = (header: string) => Array.from(header.matchAll(/^Style:([^,]*)/gm), ([, name = ""]) => name.trim())

const besidePage = (file: string) => new URL(file, document.baseURI).href
