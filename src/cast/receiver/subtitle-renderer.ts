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

/** ASS subtitles over the device's film, drawn by libass in a worker. What is asked before it is ready comes then. */
export class SubtitleRenderer {
    /** Fails when libass doesn't start. */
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

    /** The events of the script before go with it. */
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
            // Its place in the script; libass puts one of its own before.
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
        // libass would keep to itself that one can't be loaded.
        const response = await fetch(url)
        if (!response.ok) throw new Error(`${url} answers ${response.status}`)
        const font = new Uint8Array(await response.arrayBuffer())
        await this.ready
        await this.libass.renderer.addFonts([font])
    }

    /** Shows what has changed also while the film is paused. */
    async redraw() {
        await this.ready
        const { currentTime: mediaTime, videoWidth: width, videoHeight: height } = this.video
        await this.libass.manualRender({ mediaTime, width, height, expectedDisplayTime: performance.now() }, true)
    }
}

/** The names of a script's styles, in its order. */
const findStyles = (header: string) => Array.from(header.matchAll(/^Style:([^,]*)/gm), ([, name = ""]) => name.trim())

const besidePage = (file: string) => new URL(file, document.baseURI).href
