import { createLogger } from "@/core/browser/logger"
import { fitPicture } from "../logic/fit-picture"
import { TypedEventTarget } from "../logic/typed-event-target"
import { Anime4KRenderer } from "./anime4k-renderer"
import { FrameRateMeter } from "./frame-rate-meter"
import { PICTURE_FILTER } from "./picture-filter"
import { SlowFrameDetector } from "./slow-frame-detector"

const log = createLogger("VIDEO CORE ANIME4K")

/**
 * Delays in ms after which the canvas size is corrected if the page's layout has changed since the canvas was added.
 */
const SIZE_CORRECTIONS = { first: 100, last: 500 }

export interface Anime4KManagerOptions {
    videoElement: HTMLVideoElement
    /** Called with a message for the user when upscaling is turned off because it failed or was too slow. */
    onFallback?: (message: string) => void
    onOptionChanged?: (option: string) => void
}

export interface Anime4KManagerEvents {
    optionchanged: { newOption: string }
    canvascreated: { canvas: HTMLCanvasElement }
    canvasresized: { width: number; height: number }
    destroyed: undefined
    error: { message: string }
}

export interface Anime4KStats {
    currentOption: string
    frameDropCount: number
    totalFrameDrops: number
    currentFps: number
    targetFrameTime: number
    lastFrameTime: number
}

/** States of the player that hide the upscaled video. */
export interface Anime4KSituation {
    isMiniPlayer: boolean
    isPip: boolean
    seeking: boolean
}

interface Size {
    width: number
    height: number
}

type CanvasCallback = (canvas: HTMLCanvasElement) => void

/** Covers the video with an upscaled copy, as long as the device is fast enough. */
export class Anime4KManager extends TypedEventTarget<Anime4KManagerEvents> {
    /** Null until the first frame is upscaled, and after `destroy`. */
    canvas: HTMLCanvasElement | null = null
    private option = "off"
    /** The upscaling option that the canvas was created for. */
    private shownOption = "off"
    /** Size at which the video is displayed, in CSS pixels. */
    private box: Size = { width: 0, height: 0 }
    private renderer: Anime4KRenderer | undefined
    private start: AbortController | undefined
    private readonly meter = new FrameRateMeter()
    private readonly watch = new SlowFrameDetector(() => this.giveUp("Performance degraded. Turning off Anime4K."))
    private readonly canvasCallbacks = new Set<CanvasCallback>()
    private readonly nextCanvasCallbacks = new Set<CanvasCallback>()

    constructor(private readonly options: Anime4KManagerOptions) {
        super()
    }

    getStats(): Anime4KStats {
        const { frameDropCount, totalFrameDrops, targetFrameTime, lastFrameTime } = this.watch
        return {
            currentOption: this.option,
            frameDropCount,
            totalFrameDrops,
            currentFps: this.meter.framesPerSecond,
            targetFrameTime,
            lastFrameTime,
        }
    }

    getCurrentOption(): string {
        return this.option
    }

    /** Returns the upscaled frame as a PNG. Undefined if there is none or it can't be captured. */
    async captureFrame(): Promise<Blob | undefined> {
        try {
            return await this.renderer?.captureFrame()
        } catch (error) {
            log.error("Failed to capture Anime4K frame", error)
        }
    }

    updateCanvasSize(): void {
        const element = this.options.videoElement.getBoundingClientRect()
        this.setSize(this.fit(element) ?? element)
    }

    resize(width: number, height: number): void {
        this.setSize(this.fit({ width, height }) ?? { width: 0, height: 0 })
    }

    /** Calls the callback whenever a new canvas is shown. */
    registerOnCanvasCreated(callback: CanvasCallback): void {
        this.canvasCallbacks.add(callback)
    }

    registerOnCanvasCreatedOnce(callback: CanvasCallback): void {
        this.nextCanvasCallbacks.add(callback)
    }

    async setOption(option: string, situation?: Anime4KSituation): Promise<void> {
        const previous = this.option
        this.option = option
        if (option === "off") {
            if (previous !== "off") this.destroy()
            return
        }
        if (situation?.isMiniPlayer || situation?.isPip) {
            if (previous !== "off") this.destroy()
            return
        }
        if (situation?.seeking) {
            if (this.canvas) this.canvas.style.display = "none"
            return
        }
        if (this.box.width === 0 || this.box.height === 0) return
        if (this.start && option === this.shownOption) {
            if (this.canvas) this.canvas.style.display = "block"
            // Draw again, because the canvas doesn't show frames that were drawn while it was hidden.
            this.renderer?.draw()
            return
        }
        if (this.start) this.destroy()
        await this.initialize(option)
    }

    destroy(): void {
        this.start?.abort()
        this.start = undefined
        this.renderer?.stop()
        this.renderer = undefined
        this.watch.stop()
        this.meter.reset()
        this.canvas?.remove()
        this.canvas = null
        this.announce("destroyed")
    }

    private async initialize(option: string): Promise<void> {
        const start = new AbortController()
        this.start = start
        this.shownOption = option
        this.announce("optionchanged", { newOption: option })
        this.updateCanvasSize()
        const canvas = createCanvas(this.box)
        const { videoElement } = this.options
        // Restart when the stream changes its quality, because the upscaling pipeline is created for one video size.
        const startAnew = () => {
            this.destroy()
            void this.initialize(option)
        }
        videoElement.addEventListener("resize", startAnew, { signal: start.signal })
        try {
            const onFrame = () => this.meter.noteFrame(performance.now())
            const renderer = await Anime4KRenderer.start(videoElement, canvas, option, start.signal, onFrame)
            if (!renderer) return
            this.renderer = renderer
            this.canvas = canvas
            videoElement.parentElement?.append(canvas)
            // The page's layout may have changed while the renderer was starting.
            this.sizeCanvas()
            this.watch.start()
            this.options.onOptionChanged?.(option)
            this.correctSizeLater(start.signal, canvas)
            void renderer.end.then((reason) => this.fail(reason, start.signal))
        } catch (error) {
            this.fail(error, start.signal)
        }
    }

    private fail(reason: unknown, signal: AbortSignal): void {
        if (signal.aborted) return
        log.error("Failed to initialize Anime4K", reason)
        const message = (reason as { message?: string } | undefined)?.message || "Unknown error"
        this.giveUp(`Anime4K: ${message}`, message)
    }

    private correctSizeLater(signal: AbortSignal, canvas: HTMLCanvasElement): void {
        const correct = () => {
            const size = this.fit(this.options.videoElement.getBoundingClientRect())
            if (!size || (size.width === this.box.width && size.height === this.box.height)) return
            this.box = size
            this.sizeCanvas()
        }
        const later = (delay: number, step: () => void) => {
            const timer = setTimeout(() => requestAnimationFrame(() => !signal.aborted && step()), delay)
            signal.addEventListener("abort", () => clearTimeout(timer))
        }

        later(SIZE_CORRECTIONS.first, () => {
            correct()
            const callbacks = [...this.canvasCallbacks, ...this.nextCanvasCallbacks]
            this.nextCanvasCallbacks.clear()
            for (const callback of callbacks) callback(canvas)
            this.announce("canvascreated", { canvas })
        })
        later(SIZE_CORRECTIONS.last, correct)
    }

    /**
     * Turns upscaling off. Also changes the user's setting, because upscaling would probably fail or be too slow again.
     */
    private giveUp(message: string, reason = message): void {
        this.options.onFallback?.(message)
        this.announce("error", { message: reason })
        void this.setOption("off")
        this.options.onOptionChanged?.("off")
    }

    private fit(box: Size): Size | undefined {
        const { videoWidth: width, videoHeight: height } = this.options.videoElement
        return fitPicture({ width, height }, box)
    }

    private setSize({ width, height }: Size): void {
        this.box = { width, height }
        this.sizeCanvas()
        this.announce("canvasresized", { width, height })
    }

    private sizeCanvas(): void {
        if (!this.canvas) return
        sizeCanvas(this.canvas, this.box)
        this.renderer?.draw()
    }
}

function createCanvas(size: Size): HTMLCanvasElement {
    const canvas = document.createElement("canvas")
    canvas.className = "vc-anime4k-canvas"
    Object.assign(canvas.style, {
        position: "absolute",
        pointerEvents: "none",
        zIndex: "2",
        objectFit: "contain",
        objectPosition: "center",
        display: "block",
        filter: PICTURE_FILTER,
    })
    sizeCanvas(canvas, size)
    return canvas
}

function sizeCanvas(canvas: HTMLCanvasElement, { width, height }: Size): void {
    canvas.width = Math.floor(width)
    canvas.height = Math.floor(height)
    canvas.style.width = `${width}px`
    canvas.style.height = `${height}px`
}
