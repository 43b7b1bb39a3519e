import { FrameCanvas } from "./frame-canvas"
import { type CpuFrameMessage, type CpuFrameSetup, postToBridge, type VideoFrameMessage } from "./frame-messages"
import { FrameQueue, type QueuedFrame } from "./frame-queue"
import { FrameTrack } from "./frame-track"
import type { PictureInPicture } from "./picture-in-picture"
import { isSampledFrame } from "./presenter-log"
import { ShownFrames } from "./shown-frames"

/** Delay in ms before `releaseRetained` releases frames, because the video element may still draw them. */
const LATE_RELEASE = 500
/** Time in ms after which old frames are released even if the video element has presented no new one. */
const RETIREMENT = 250

export interface FramePipelineOptions {
    ids: { playerId: string; presenterId: string }
    isLowLatency: boolean
    /** Limits the number of queued frames, and of frames in `retained`. */
    limit: number
    fit: string
    /** Returns false while frames can't be shown, for example because the page is hidden. */
    isActive: () => boolean
    getPictureInPicture: () => PictureInPicture | undefined
    onDrops: (drops: { queue: number; browser: number }) => void
    log: (event: string, details?: object) => void
}

/** Shows the engine's frames and returns them to the engine afterwards. */
export class FramePipeline {
    private readonly queue: FrameQueue
    private video: HTMLVideoElement | undefined
    private canvas: FrameCanvas | undefined
    private track: FrameTrack | undefined
    private shown: ShownFrames | undefined
    private ring: { setup: CpuFrameSetup; slots: Uint8ClampedArray[] } | undefined
    /** Frames written to the track, which the video element may still be showing. */
    private retained: QueuedFrame[] = []
    private isFlushing = false
    private isRetiring = false
    private hasFrame = false
    private readonly drops = { queue: 0, browser: 0 }

    constructor(private readonly options: FramePipelineOptions) {
        this.queue = new FrameQueue({
            isLowLatency: options.isLowLatency,
            limit: options.limit,
            release: (frame) => this.release(frame),
            onOverflow: () => this.countDrops("queue", 1),
        })
    }

    get isOpen(): boolean {
        return this.canvas !== undefined || this.track !== undefined
    }

    get counts() {
        return { pendingFrames: this.queue.size, retainedFrames: this.retained.length }
    }

    /**
     * The element that shows the current frame. Copies of it must be flipped, because its pixels are stored upside
     * down.
     */
    get picture(): CanvasImageSource | undefined {
        return this.canvas?.element ?? this.video
    }

    open(video: HTMLVideoElement, mode: "canvas" | "stream"): void {
        this.video = video
        this.options.log("presentation-render-mode", { mode })
        if (mode === "canvas") this.canvas = new FrameCanvas(video, this.options.fit)
        else this.openTrack(video)
    }

    close(): void {
        this.clearPending()
        this.releaseRetained()
        this.shown?.clear()
        this.canvas?.remove()
        this.track?.close()
        this.video = this.canvas = this.track = this.shown = this.ring = undefined
        this.hasFrame = false
    }

    /** Discards the current video's frames, for example before another video loads. */
    reset(): void {
        this.hasFrame = false
        this.clearPending()
        this.releaseRetained()
        if (this.track) this.replaceTrack()
    }

    clearPending(): void {
        this.queue.clear()
    }

    releaseRetained(): void {
        const frames = this.retained.splice(0)
        if (frames.length === 0) return
        // Release the frames after a delay, because the element may still draw them. They must be released, otherwise
        // the engine runs out of frames.
        setTimeout(() => {
            for (const frame of frames) this.release(frame)
        }, LATE_RELEASE)
    }

    receiveFrame({ frameId, frame, timePos }: VideoFrameMessage): void {
        const queued = { frameId, frame, timePos }
        if (!this.options.isActive()) {
            this.release(queued)
            return
        }
        this.hasFrame = true
        this.queue.add(queued)
        void this.flush()
    }

    /** Shows the queued frames, including those added during the flush. Does nothing while another flush is running. */
    async flush(): Promise<void> {
        if (this.isFlushing) return
        this.isFlushing = true
        while (this.options.isActive() && this.isOpen) {
            const frame = this.queue.take()
            if (!frame) break
            const isRetained = await this.show(frame).catch((error: unknown) => {
                this.options.log("frame-failed", { error: String(error) })
                return false
            })
            if (!isRetained) this.release(frame)
        }
        this.isFlushing = false
    }

    setUpRing(setup: CpuFrameSetup): void {
        const { buffer, slotCount, frameBytes, width, height } = setup
        const slots = Array.from(
            { length: slotCount },
            (_, slot) => new Uint8ClampedArray(buffer, slot * frameBytes, width * height * 4),
        )
        this.ring = { setup, slots }
    }

    /** Draws a frame from shared memory. Unlike a `VideoFrame`, it doesn't have to be released. */
    drawRingFrame({ frameId, bufferIndex, width, height, byteLength }: CpuFrameMessage): void {
        const { setup, slots } = this.ring ?? {}
        const slot = slots?.[bufferIndex]
        const fits = setup?.width === width && setup.height === height && byteLength <= setup.frameBytes
        if (!slot || !fits || !this.video || !this.options.isActive()) {
            this.options.log("cpu-frame-dropped", { frameId, bufferIndex })
            return
        }
        this.hasFrame = true
        this.canvas ??= new FrameCanvas(this.video, this.options.fit)
        // Copy the pixels, because `ImageData` can't use shared memory.
        this.canvas.drawPixels(new Uint8ClampedArray(slot), width, height)
        this.options.getPictureInPicture()?.draw(this.canvas.element)
        this.acknowledge(frameId)
    }

    /** Resolves to true if the frame must be released later, because the video element may still show it. */
    private async show(queued: QueuedFrame): Promise<boolean> {
        const { frame, frameId } = queued
        const pictureInPicture = this.options.getPictureInPicture()
        pictureInPicture?.draw(frame)
        if (this.canvas) {
            this.canvas.drawFrame(frame)
            if (!pictureInPicture?.isOpen) this.acknowledge(frameId)
            return false
        }
        if (!this.track || pictureInPicture?.isOpen) return false

        const { track } = this
        const outcome = await track.write(frame)
        if (track !== this.track) return false
        if (outcome === "stuck" && this.options.isActive()) this.replaceTrack()
        if (outcome !== "written" || !this.options.isActive()) return false
        this.retained.push(queued)
        this.shown?.add(queued)
        this.scheduleRetirement()
        return true
    }

    private openTrack(video: HTMLVideoElement): void {
        this.track = new FrameTrack(video)
        this.shown = new ShownFrames(
            video,
            (frameId) => this.acknowledge(frameId),
            (count) => this.countDrops("browser", count),
        )
        if (!this.hasFrame) {
            this.track
                .writeBlack()
                .catch((error: unknown) => this.options.log("write-dummy-frame-error", { error: String(error) }))
        }
    }

    private replaceTrack(): void {
        this.options.log("stream-backpressure-reset-start")
        this.shown?.clear()
        this.track?.abort()
        this.clearPending()
        this.releaseRetained()
        if (this.video) this.openTrack(this.video)
    }

    /**
     * Releases the oldest frames in `retained` once the element has presented another frame, or after `RETIREMENT` ms.
     */
    private scheduleRetirement(): void {
        if (this.isRetiring) return
        this.isRetiring = true
        const retire = () => {
            clearTimeout(timer)
            if (callback) video?.cancelVideoFrameCallback(callback)
            this.isRetiring = false
            while (this.retained.length >= this.options.limit) this.release(this.retained.shift() as QueuedFrame)
        }
        const { video } = this
        const timer = setTimeout(retire, RETIREMENT)
        const callback = video?.requestVideoFrameCallback?.(retire)
    }

    private acknowledge(frameId: number): void {
        postToBridge({ type: "presentation-ack", ...this.options.ids, frameId })
        if (isSampledFrame(frameId)) this.options.log("frame-presented-post", { frameId })
    }

    private release({ frame, frameId }: QueuedFrame): void {
        frame.close()
        postToBridge({ type: "release-video-frame", ...this.options.ids, frameId, releasePostTime: Date.now() })
    }

    private countDrops(by: "queue" | "browser", count: number): void {
        this.drops[by] += count
        this.options.onDrops({ ...this.drops })
    }
}
