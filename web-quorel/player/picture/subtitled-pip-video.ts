import { createLogger } from "@/core/browser/logger"
import type { MediaCaptionsManager } from "../subtitles/media-captions-manager"
import type { SubtitleManager } from "../subtitles/subtitle-manager"

const log = createLogger("VIDEO CORE PIP")

const METADATA_TIMEOUT = 5000

export interface SubtitleSources {
    subtitleManager: SubtitleManager | null
    mediaCaptionsManager: MediaCaptionsManager | null
}

/**
 * A copy of a video with its subtitles drawn into the frames, because picture-in-picture doesn't show overlays. Playing
 * or pausing one of the two videos does the same to the other.
 */
export class SubtitledPipVideo {
    /** Not attached to the page. */
    readonly element = document.createElement("video")
    private readonly canvas = document.createElement("canvas")
    private readonly context = this.canvas.getContext("2d")
    private readonly life = new AbortController()
    private frameRequest = 0
    /** True if both videos were last paused, false if they were last played. */
    private isPaused = true

    constructor(
        private readonly original: HTMLVideoElement,
        private readonly sources: SubtitleSources,
    ) {
        this.element.muted = true
        this.canvas.width = original.videoWidth
        this.canvas.height = original.videoHeight
    }

    async start(): Promise<void> {
        const { original, element, canvas, life } = this
        await this.sources.subtitleManager?.libassRenderer?.resize(canvas.width, canvas.height)
        await this.draw()
        element.srcObject = canvas.captureStream()
        // Start drawing before waiting, because Firefox sends no frame until the canvas is drawn again.
        this.drawFrames()
        await whenMetadataAreThere(element)
        await element.play().catch(ignoreAbort)
        if (original.paused) element.pause()
        this.isPaused = original.paused
        for (const event of ["play", "pause"]) {
            original.addEventListener(event, () => void this.mirror(original, element), { signal: life.signal })
            element.addEventListener(event, () => void this.mirror(element, original), { signal: life.signal })
        }
    }

    /** Fits the subtitles to the size of the picture-in-picture window. */
    fitSubtitles(width: number, height: number): void {
        void this.sources.subtitleManager?.libassRenderer?.resize(width, height)
        this.sources.subtitleManager?.pgsRenderer?.resize()
    }

    end(): void {
        if (this.life.signal.aborted) return
        this.life.abort()
        this.original.cancelVideoFrameCallback(this.frameRequest)
        const stream = this.element.srcObject as MediaStream | null
        for (const track of stream?.getTracks() ?? []) track.stop()
        this.element.srcObject = null
        void this.sources.subtitleManager?.libassRenderer?.resize()
    }

    private drawFrames(): void {
        if (this.life.signal.aborted) return
        void this.draw()
        this.frameRequest = this.original.requestVideoFrameCallback(() => this.drawFrames())
    }

    private async draw(): Promise<void> {
        const { context, original, canvas } = this
        if (!context) return
        const { width, height } = canvas
        const { subtitleManager, mediaCaptionsManager } = this.sources
        context.drawImage(original, 0, 0, width, height)
        for (const layer of [subtitleManager?.libassRenderer?.canvas, subtitleManager?.pgsRenderer?.canvas]) {
            if (layer && layer.width > 0 && layer.height > 0) context.drawImage(layer, 0, 0, width, height)
        }
        await mediaCaptionsManager?.renderToCanvas(context, width, height, original.currentTime)
    }

    private async mirror(changed: HTMLVideoElement, other: HTMLVideoElement): Promise<void> {
        // Ignore the events of changes made below, because the user may already have changed the other video again.
        if (changed.paused === this.isPaused) return
        this.isPaused = changed.paused
        if (changed.paused) return other.pause()
        try {
            await other.play().catch(ignoreAbort)
        } catch (error) {
            // The original video continues if only its copy can't play.
            if (other === this.element) return
            log.error("Failed to play main video from PiP overlay", error)
            this.element.pause()
        }
    }
}

function whenMetadataAreThere(video: HTMLVideoElement): Promise<void> {
    if (video.readyState >= HTMLMediaElement.HAVE_METADATA) return Promise.resolve()
    return new Promise((resolve, reject) => {
        const fail = (message: string) => () => reject(new Error(message))
        const timer = setTimeout(fail("Timeout waiting for PiP video metadata"), METADATA_TIMEOUT)
        const settle = (then: () => void) => () => {
            clearTimeout(timer)
            then()
        }
        video.addEventListener("loadedmetadata", settle(resolve), { once: true })
        video.addEventListener("error", settle(fail("Error loading PiP video metadata")), { once: true })
    })
}

function ignoreAbort(error: unknown): void {
    if (!(error instanceof DOMException && error.name === "AbortError")) throw error
}
