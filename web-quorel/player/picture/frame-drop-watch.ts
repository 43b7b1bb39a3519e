/** A page that draws fewer than this many frames a second is too slow. */
const SLOW_FRAME = (1000 / 16) * 1.5
const PATIENCE = 8
/** Starting is slow by itself. */
const GRACE_PERIOD = 1000

/** Notices when the page can't keep up: eight slow frames in a row. */
export class FrameDropWatch {
    /** In a row. */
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
