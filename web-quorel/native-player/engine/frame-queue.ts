/** A picture of the engine, which must get it back. */
export interface QueuedFrame {
    frameId: number
    frame: VideoFrame
    /** Seconds in the film. */
    timePos?: number
}

interface FrameQueueOptions {
    /** Only the newest picture counts. */
    isLowLatency: boolean
    /** At most so many wait. */
    limit: number
    release: (frame: QueuedFrame) => void
    /** An old one had to go for a new one. */
    onOverflow: () => void
}

/** The pictures that have come and are not shown yet. */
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
