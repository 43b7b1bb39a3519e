import type { QueuedFrame } from "./frame-queue"

/** Maximum difference between the browser's and the engine's time for the same frame, in seconds. */
const TIME_TOLERANCE = 0.2

/** Detects which of the frames written to the track have been shown. */
export class ShownFrames {
    private written: Pick<QueuedFrame, "frameId" | "timePos">[] = []
    private callbackId = 0

    constructor(
        private readonly video: HTMLVideoElement,
        private readonly onShown: (frameId: number) => void,
        private readonly onSkipped: (count: number) => void,
    ) {}

    add({ frameId, timePos }: QueuedFrame): void {
        if (!this.video.requestVideoFrameCallback) {
            this.onShown(frameId)
            return
        }
        this.written.push({ frameId, timePos })
        this.watch()
    }

    clear(): void {
        this.written = []
        if (this.callbackId) this.video.cancelVideoFrameCallback(this.callbackId)
        this.callbackId = 0
    }

    private watch(): void {
        if (this.callbackId || this.written.length === 0) return
        this.callbackId = this.video.requestVideoFrameCallback((_, { mediaTime }) => {
            this.callbackId = 0
            const index = findShown(this.written, mediaTime)
            if (index > 0) this.onSkipped(index)
            const shown = this.written.splice(0, index + 1).at(-1)
            if (shown) this.onShown(shown.frameId)
            this.watch()
        })
    }
}

/** Returns the index of the frame closest to `mediaTime`, or of the oldest frame if none is close enough. */
function findShown(written: { timePos?: number }[], mediaTime: number): number {
    let nearest = 0
    let distance = TIME_TOLERANCE
    written.forEach(({ timePos }, index) => {
        const own = timePos === undefined ? Number.POSITIVE_INFINITY : Math.abs(timePos - mediaTime)
        if (own >= distance) return
        nearest = index
        distance = own
    })
    return nearest
}
