/*
 * Overlays a canvas on the video and leaves the drawing to a worker, so that this thread only
 * measures, schedules and posts messages. Construction hands over the canvas first, then the size,
 * and then starts a loop that asks for a picture in each animation frame in which the video plays,
 * seeks or has a new time. Events, the delay and clearing go to the worker as messages, in the
 * order of the calls. The loop runs until destroy is called.
 */
import { createLogger } from "@/core/browser/logger"
import { fitPicture } from "../logic/fit-picture"
import type { PgsEvent } from "./pgs-event"
import type { PgsWorkerMessage, PgsWorkerReply } from "./pgs-messages"

const log = createLogger("PGS RENDERER")

interface PgsRendererOptions {
    videoElement: HTMLVideoElement
    debug?: boolean
}

/** Shows PGS subtitles, which are images, over a video. A worker draws them. */
export class PgsRenderer {
    readonly canvas = document.createElement("canvas")
    private readonly video: HTMLVideoElement
    private readonly debug: boolean
    private readonly worker: Worker
    private readonly observer: ResizeObserver
    private size = { width: 0, height: 0 }
    private frameRequest = 0
    private resizeRequest = 0
    /**
     * Video time of the last render message. No playback time is -1, so the loop renders at least
     * once even if the video is paused.
     */
    private renderedTime = -1

    constructor({ videoElement, debug = false }: PgsRendererOptions) {
        this.video = videoElement
        this.debug = debug
        this.canvas.className = "vc-pgs-canvas"
        Object.assign(this.canvas.style, {
            position: "absolute",
            pointerEvents: "none",
            zIndex: "10",
            objectFit: "contain",
        })
        videoElement.parentElement?.append(this.canvas)

        this.worker = new Worker(new URL("../../pgs-renderer.worker.ts", import.meta.url), {
            type: "module",
            name: "pgs-renderer.worker",
        })
        this.worker.onmessage = ({ data }) => this.handleReply(data)
        this.worker.onerror = ({ message }) => log.error("The worker has failed", message)
        // A canvas can be transferred only once, and its pixel size can't be set from this thread
        // afterwards. That is why resize changes just the CSS size here and posts the pixel size
        // to the worker.
        const canvas = this.canvas.transferControlToOffscreen()
        this.post({ type: "init", payload: { canvas, debug } }, [canvas])
        this.resize()

        this.observer = new ResizeObserver(() => {
            // Merges all reports that arrive before the next animation frame into one resize.
            cancelAnimationFrame(this.resizeRequest)
            this.resizeRequest = requestAnimationFrame(() => this.resize())
        })
        this.observer.observe(videoElement)
        this.renderFrames()
    }

    addEvent(event: PgsEvent): void {
        this.post({ type: "addEvent", payload: event })
    }

    addEvents(events: PgsEvent[]): void {
        if (events.length === 0) return
        this.post({ type: "addEvents", payload: events })
    }

    resize(): void {
        const { video, canvas } = this
        // A 1920x1080 video in a 960x600 element gives a picture of 960x540 with a top of 30.
        // Without a result, the previous size and position stay.
        const place = fitPicture(
            { width: video.videoWidth, height: video.videoHeight },
            { width: video.clientWidth, height: video.clientHeight },
        )
        if (!place) return
        const { width, height, left, top } = place
        this.size = { width, height }
        Object.assign(canvas.style, {
            width: `${width}px`,
            height: `${height}px`,
            left: `${video.offsetLeft + left}px`,
            top: `${video.offsetTop + top}px`,
        })
        this.post({ type: "resize", payload: this.size })
        // The loop skips a paused video whose time hasn't changed, so a new size has to be
        // rendered from here.
        this.render()
    }

    setTimeOffset(offset: number): void {
        this.post({ type: "setTimeOffset", payload: { offset } })
        // A new offset can make another picture due while currentTime stays the same, which the
        // loop wouldn't notice during a pause.
        this.render()
    }

    clear(): void {
        this.post({ type: "clear" })
    }

    destroy(): void {
        cancelAnimationFrame(this.frameRequest)
        cancelAnimationFrame(this.resizeRequest)
        this.observer.disconnect()
        this.worker.terminate()
        this.canvas.remove()
    }

    private renderFrames(): void {
        this.frameRequest = requestAnimationFrame(() => this.renderFrames())
        const { paused, seeking, currentTime } = this.video
        // Also compare the time, because a seek can begin and end between two animation frames.
        if (!paused || seeking || currentTime !== this.renderedTime) this.render()
    }

    private render(): void {
        const { currentTime, paused } = this.video
        const { width: canvasWidth, height: canvasHeight } = this.size
        this.renderedTime = currentTime
        this.post({ type: "render", payload: { currentTime, canvasWidth, canvasHeight, isPlaying: !paused } })
    }

    private post(message: PgsWorkerMessage, transferred: Transferable[] = []): void {
        this.worker.postMessage(message, transferred)
    }

    private handleReply({ type, payload }: PgsWorkerReply): void {
        if (type === "error") log.error(payload.message, payload.error)
        else if (this.debug) log.info(payload.message, payload.data)
    }
}
