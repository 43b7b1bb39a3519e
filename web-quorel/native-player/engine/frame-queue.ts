/** A frame from the engine. It must be released after use. */
export interface QueuedFrame {
    frameId: number
    frame: VideoFrame
    /** Position in the video, in seconds. */
    timePos?: number
}

interface FrameQueueOptions {
    /** Whether to keep only the newest frame. */
    isLowLatency: boolean
    limit: number
    release: (frame: QueuedFrame) => void
    /** Called when the oldest frame is dropped because the queue is full. */
    onOverflow: () => void
}

/** Frames that have been received but not shown yet. */
export class FrameQueue {
    private frames: QueuedFrame[] = []

    constructor(private readonly options: FrameQueueOptions) {}

    get size(): number {
        return this.frames.length
    }

    add(frame: QueuedFrame): void {
        const { isLowLatency, limit, release, onOverflow } = this.options
        if (isLowLatency) this.clear()
        const oldest = this.frames.length >= limit ? this.frames.shift() : undefined
        if (oldest) {
            onOverflow()
            release(oldest)
        }
        this.frames.push(frame)
    }

    take(): QueuedFrame | undefined {
        return this.frames.shift()
    }

    clear(): void {
        for (const frame of this.frames.splice(0)) this.options.release(frame)
    }
}
