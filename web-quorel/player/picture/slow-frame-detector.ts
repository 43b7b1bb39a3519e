/** Longest time in ms between two animation frames that doesn't count as slow. */
const SLOW_FRAME = (1000 / 16) * 1.5
const PATIENCE = 8
/** Time in ms after the start during which slow frames are ignored, because the start itself causes some. */
const GRACE_PERIOD = 1000

/** Calls `onTooSlow` when the page renders too slowly, which means eight slow animation frames in a row. */
export class SlowFrameDetector {
    /** Number of slow frames in a row. */
    frameDropCount = 0
    totalFrameDrops = 0
    lastFrameTime = 0
    readonly targetFrameTime = 1000 / 16
    private startTime = 0
    private request: number | undefined

    constructor(private readonly onTooSlow: () => void) {}

    start(): void {
        this.stop()
        this.totalFrameDrops = 0
        this.startTime = performance.now()
        const watch = () => {
            this.request = requestAnimationFrame(watch)
            this.noteFrame(performance.now())
        }
        this.request = requestAnimationFrame(watch)
    }

    noteFrame(now: number): void {
        const gap = now - this.lastFrameTime
        const isCounted = now - this.startTime >= GRACE_PERIOD && this.lastFrameTime > 0
        this.lastFrameTime = now
        if (!isCounted) return
        if (gap <= SLOW_FRAME) {
            this.frameDropCount = 0
            return
        }
        this.frameDropCount++
        this.totalFrameDrops++
        if (this.frameDropCount >= PATIENCE) this.onTooSlow()
    }

    stop(): void {
        if (this.request !== undefined) cancelAnimationFrame(this.request)
        this.request = undefined
        this.frameDropCount = 0
        this.lastFrameTime = 0
    }
}
