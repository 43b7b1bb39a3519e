import type JASSUB from "jassub"
import { createLogger } from "@/core/browser/logger"
import { findFallbackFonts } from "./fallback-fonts"
import { joinFontFamily } from "./join-font-family"
import type { LibassEvent, LibassStyle } from "./libass-records"

const log = createLogger("VIDEO CORE SUBTITLES")

export const DEFAULT_FONT = "roboto medium"
const DEFAULT_FONT_URL = "/fonts/Roboto-Medium.ttf"

const RESIZE_TIMEOUT = 2000

/** A script without a line. */
export const BLANK_SCRIPT = `[Script Info]
Title: English (US)
ScriptType: v4.00+
WrapStyle: 0
PlayResX: 640
PlayResY: 360
ScaledBorderAndShadow: yes

[V4+ Styles]
Format: Name, Fontname, Fontsize, PrimaryColour, SecondaryColour, OutlineColour, BackColour, Bold, Italic, Underline, StrikeOut, ScaleX, ScaleY, Spacing, Angle, BorderStyle, Outline, Shadow, Alignment, MarginL, MarginR, MarginV, Encoding
Style: Default, Roboto Medium,24,&H00FFFFFF,&H000000FF,&H00000000,&H00000000,0,0,0,0,100,100,0,0,1,1.3,0,2,20,20,23,0
[Events]

`

/**
 * The ASS subtitles over a film, which libass draws in a worker. What changes shows at once, also while the film is
 * paused.
 */
export class LibassLayer {
    private readonly fonts = new Set<string>()
    private isRedrawPlanned = false

    private constructor(
        private readonly libass: JASSUB,
        private readonly video: HTMLVideoElement,
        readonly canvas: HTMLCanvasElement,
        private readonly life: AbortSignal,
    ) {}

    /** Ends with the signal, also while it starts. */
    static async start(video: HTMLVideoElement, life: AbortSignal): Promise<LibassLayer> {
        const { default: Libass } = await import("jassub")
        life.throwIfAborted()
        const canvas = placeCanvas(video)
        const libass = new Libass({
            video,
            canvas,
            subContent: BLANK_SCRIPT,
            fonts: [DEFAULT_FONT_URL],
            defaultFont: DEFAULT_FONT,
            availableFonts: { [DEFAULT_FONT]: DEFAULT_FONT_URL },
            queryFonts: false,
        })
        drawInShownSize(libass, video)
        life.addEventListener("abort", () => end(libass))
        try {
            await Promise.race([libass.ready, whenStartFails(libass, life)])
        } catch (error) {
            end(libass)
            throw error
        }
        return new LibassLayer(libass, video, canvas, life)
    }

    /** The lines of the script before go with it. Plain text makes room for the controls; signs belong to the picture. */
    setScript(script: string, { isPlainText = false } = {}): void {
        this.canvas.classList.toggle("vc-plain-subtitles", isPlainText)
        void this.libass.renderer.setTrack(script)
        this.addFallbackFonts(script.slice(script.search(/^\[Events\]/im)))
        this.planRedraw()
    }

    /** They needn't be waited for: what is sent later arrives later. */
    addEvents(events: LibassEvent[]): void {
        for (const event of events) {
            void this.libass.renderer.createEvent(event)
            this.addFallbackFonts(event.Text)
        }
        if (events.length > 0) this.planRedraw()
    }

    setStyleOverride(style: LibassStyle | null): void {
        if (style) void this.libass.renderer.styleOverride(style)
        else void this.libass.renderer.disableStyleOverride()
        this.planRedraw()
    }

    /** Until it is there, and when it never comes, the default font takes its place. */
    addFont(url: string): void {
        if (this.fonts.has(url)) return
        this.fonts.add(url)
        void this.libass.renderer.addFonts([url]).then(() => this.planRedraw())
    }

    setTimeOffset(seconds: number): void {
        this.libass.timeOffset = seconds
        this.planRedraw()
    }

    /** Without a size, to that of the video element. Ends when the canvas has the size that was asked for. */
    async resize(width = 0, height = 0): Promise<void> {
        await this.libass.resize(true, width, height)
        if (width === 0 || height === 0) return
        // The worker's picture comes some frames later, and never when another size is wanted meanwhile.
        const deadline = performance.now() + RESIZE_TIMEOUT
        while (this.canvas.width !== width || this.canvas.height !== height) {
            if (this.life.aborted || performance.now() > deadline) return
            await new Promise((resolve) => setTimeout(resolve, 5))
        }
    }

    /** Without them, boxes stand for what neither the script's own fonts nor the default one have. */
    private addFallbackFonts(text: string): void {
        for (const url of findFallbackFonts(text)) {
            if (this.fonts.has(url)) continue
            this.fonts.add(url)
            void this.addToDefaultFont(url)
        }
    }

    private async addToDefaultFont(url: string): Promise<void> {
        try {
            const reply = await fetch(url, { signal: this.life })
            await this.libass.renderer.addFonts([joinFontFamily(await reply.arrayBuffer(), DEFAULT_FONT)])
            this.planRedraw()
        } catch (error) {
            if (!this.life.aborted) log.error("Error loading a font", error)
        }
    }

    /** Once for all that changes in one go. */
    private planRedraw(): void {
        if (this.isRedrawPlanned) return
        this.isRedrawPlanned = true
        queueMicrotask(() => {
            this.isRedrawPlanned = false
            if (!this.life.aborted) this.redraw()
        })
    }

    private redraw(): void {
        const { currentTime: mediaTime, videoWidth: width, videoHeight: height } = this.video
        const now = performance.now()
        void this.libass.manualRender({ mediaTime, width, height, expectedDisplayTime: now }, true)
    }
}

/** A frame tells its coded size, which is another one when the film's pixels aren't square, or it is rotated. */
function drawInShownSize(libass: JASSUB, video: HTMLVideoElement): void {
    const render = libass.manualRender.bind(libass)
    libass.manualRender = (frame, repaint) =>
        render({ ...frame, width: video.videoWidth, height: video.videoHeight }, repaint)
}

/** Its own end waits for its start, which may never come. */
function end(libass: JASSUB): void {
    void libass.destroy().catch(() => {})
    libass._worker.terminate()
}

/** It says nothing of a worker that can't be loaded. */
function whenStartFails(libass: JASSUB, life: AbortSignal): Promise<never> {
    return new Promise((_, reject) => {
        libass._worker.addEventListener("error", () => reject(new Error("Its worker can't be loaded")), { once: true })
        life.addEventListener("abort", () => reject(life.reason), { once: true })
    })
}

/** Above the film and what is laid over its picture, below the controls. */
function placeCanvas(video: HTMLVideoElement): HTMLCanvasElement {
    const canvas = document.createElement("canvas")
    Object.assign(canvas.style, { position: "absolute", pointerEvents: "none", zIndex: "10" })
    video.insertAdjacentElement("afterend", canvas)
    return canvas
}
