import type JASSUB from "jassub"
import type { LibassEvent, LibassStyle } from "./libass-records"

export const DEFAULT_FONT = "roboto medium"
export const DEFAULT_FONT_URL = "/fonts/Roboto-Medium.ttf"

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
    private constructor(
        private readonly libass: JASSUB,
        private readonly video: HTMLVideoElement,
        readonly canvas: HTMLCanvasElement,
    ) {}

    static async start(video: HTMLVideoElement, fonts: string[]): Promise<LibassLayer> {
        const { default: Libass } = await import("jassub")
        const canvas = placeCanvas(video)
        const libass = new Libass({
            video,
            canvas,
            subContent: BLANK_SCRIPT,
            fonts,
            defaultFont: DEFAULT_FONT,
            availableFonts: { [DEFAULT_FONT]: DEFAULT_FONT_URL },
            queryFonts: false,
        })
        try {
            await libass.ready
        } catch (error) {
            canvas.remove()
            void libass.destroy().catch(() => {})
            throw error
        }
        return new LibassLayer(libass, video, canvas)
    }

    /** The lines of the script before go with it. */
    setScript(script: string): void {
        void this.libass.renderer.setTrack(script)
    }

    /** They needn't be waited for: what is sent later arrives later. */
    addEvents(events: Iterable<LibassEvent>): void {
        for (const event of events) void this.libass.renderer.createEvent(event)
    }

    setStyleOverride(style: LibassStyle | null): void {
        if (style) void this.libass.renderer.styleOverride(style)
        else void this.libass.renderer.disableStyleOverride()
    }

    setDefaultFont(family: string): void {
        void this.libass.renderer.setDefaultFont(family)
    }

    async addFont(url: string): Promise<void> {
        await this.libass.renderer.addFonts([url])
    }

    setTimeOffset(seconds: number): void {
        this.libass.timeOffset = seconds
        this.redraw()
    }

    redraw(): void {
        const { currentTime: mediaTime, videoWidth: width, videoHeight: height } = this.video
        const now = performance.now()
        void this.libass.manualRender({ mediaTime, width, height, expectedDisplayTime: now }, true)
    }

    /** Without a size, to that of the video element. Ends when the subtitles are to be seen at that size. */
    async resize(width = 0, height = 0): Promise<void> {
        await this.libass.resize(true, width, height)
        // The canvas gets the worker's picture with one of the next frames.
        await nextFrame()
        await nextFrame()
    }

    destroy(): void {
        this.canvas.remove()
        void this.libass.destroy()
    }
}

/** Above the film and what is laid over its picture, below the controls. */
function placeCanvas(video: HTMLVideoElement): HTMLCanvasElement {
    const canvas = document.createElement("canvas")
    Object.assign(canvas.style, { position: "absolute", pointerEvents: "none", zIndex: "10" })
    video.insertAdjacentElement("afterend", canvas)
    return canvas
}

function nextFrame(): Promise<unknown> {
    return new Promise(requestAnimationFrame)
}
