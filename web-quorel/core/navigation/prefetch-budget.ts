const FULL_BUDGET = 10
const REFILL_PERIOD = 6000
const SHORTEST_WAIT = 100

/** Allows ten requests at once, then one every six seconds. Unused requests accumulate, up to ten. */
export class PrefetchBudget {
    private tokens = FULL_BUDGET
    private periodStart = Date.now()

    take(): boolean {
        this.refill()
        if (this.tokens === 0) return false
        this.tokens--
        return true
    }

    /** Returns the time in ms to wait before the next `take`. */
    getWait(): number {
        this.refill()
        if (this.tokens > 0) return 0
        return Math.max(SHORTEST_WAIT, this.periodStart + REFILL_PERIOD - Date.now())
    }

    private refill(): void {
        const periods = Math.floor((Date.now() - this.periodStart) / REFILL_PERIOD)
        if (periods < 1) return
        this.tokens = Math.min(FULL_BUDGET, this.tokens + periods)
        this.periodStart += periods * REFILL_PERIOD
    }
}
