import type JASSUB from "jassub"
import { createLogger } from "@/core/browser/logger"
import { findFallbackFonts } from "./fallback-fonts"
import type { LibassEvent, LibassStyle } from "./libass-records"
import { setFontFamily } from "./set-font-family"

const log = createLogger("VIDEO CORE SUBTITLES")

export const DEFAULT_FONT = "roboto medium"
const DEFAULT_FONT_URL = "/fonts/Roboto-Medium.ttf"

const RESIZE_TIMEOUT = 2000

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
 * Shows ASS subtitles over a video. libass draws them in a worker. Changes are drawn without waiting for the next video
 * frame, so they also appear while the video is paused.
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

    /** Aborting `life` ends the layer, even while it is still starting. */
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

    /**
     * Replaces the script and all its lines. Plain-text subtitles can move up when the controls appear. Other subtitles
     * stay in place, because they can belong to a sign in the video.
     */
    setScript(script: string, { isPlainText = false } = {}): void {
        this.canvas.classList.toggle("vc-plain-subtitles", isPlainText)
        void this.libass.renderer.setTrack(script)
        this.addFallbackFonts(script.slice(script.search(/^\[Events\]/im)))
        this.planRedraw()
    }

    /** Doesn't wait for the worker, because the worker handles messages in order. */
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

    /** Adds a font. Until the font has loaded, libass uses the default font instead. */
    addFont(url: string): void {
        if (this.fonts.has(url)) return
        this.fonts.add(url)
        void this.libass.renderer.addFonts([url]).then(() => this.planRedraw())
    }

    setTimeOffset(seconds: number): void {
        this.libass.timeOffset = seconds
        this.planRedraw()
    }

    /**
     * Resolves when the canvas has the requested size, or after a timeout. Without a size, the canvas follows the video
     * element.
     */
    async resize(width = 0, height = 0): Promise<void> {
        await this.libass.resize(true, width, height)
        if (width === 0 || height === 0) return
        // The worker resizes the canvas some frames later, or never if another size is requested first.
        const deadline = performance.now() + RESIZE_TIMEOUT
        while (this.canvas.width !== width || this.canvas.height !== height) {
            if (this.life.aborted || performance.now() > deadline) return
            await new Promise((resolve) => setTimeout(resolve, 5))
        }
    }

    /**
     * Adds fallback fonts for characters that the default font lacks. Otherwise, libass could draw boxes instead of
     * these characters.
     */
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
            await this.libass.renderer.addFonts([setFontFamily(await reply.arrayBuffer(), DEFAULT_FONT)])
            this.planRedraw()
        } catch (error) {
            if (!this.life.aborted) log.error("Error loading a font", error)
        }
    }

    /** Redraws only once for all changes made in the same task. */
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

/**
 * Makes libass draw at the video's display size. Frames report their coded size, which is different if the video has
 * non-square pixels or is rotated.
 */
function drawInShownSize(libass: JASSUB, video: HTMLVideoElement): void {
    const render = libass.manualRender.bind(libass)
    libass.manualRender = (frame, repaint) =>
        render({ ...frame, width: video.videoWidth, height: video.videoHeight }, repaint)
}

/**
 * Destroys libass and terminates its worker directly, because `destroy` first waits for the start, which may never
 * finish.
 */
function end(libass: JASSUB): void {
    void libass.destroy().catch(() => {})
    libass._worker.terminate()
}

/** Rejects if `life` is aborted or the worker can't be loaded. libass itself doesn't report the latter. */
function whenStartFails(libass: JASSUB, life: AbortSignal): Promise<never> {
    return new Promise((_, reject) => {
        libass._worker.addEventListener("error", () => reject(new Error("Its worker can't be loaded")), { once: true })
        life.addEventListener("abort", () => reject(life.reason), { once: true })
    })
}

/** Adds the canvas above the video and its upscaled copy, but below the controls. */
function placeCanvas(video: HTMLVideoElement): HTMLCanvasElement {
    const canvas = document.createElement("canvas")
    Object.assign(canvas.style, { position: "absolute", pointerEvents: "none", zIndex: "10" })
    video.insertAdjacentElement("afterend", canvas)
    return canvas
}
