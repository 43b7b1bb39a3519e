const SAMPLES = 10

/** Measures how many frames per second a video presents, averaged over the last ten frames. */
export class FrameRateMeter {
    private gaps: number[] = []
    private lastTime = 0

    noteFrame(now: number): void {
        if (this.lastTime > 0) this.gaps = [...this.gaps, now - this.lastTime].slice(-SAMPLES)
        this.lastTime = now
    }

    get framesPerSecond(): number {
        const total = this.gaps.reduce((sum, gap) => sum + gap, 0)
        return total > 0 ? (1000 * this.gaps.length) / total : 0
    }

    reset(): void {
        this.gaps = []
        this.lastTime = 0
    }
}
