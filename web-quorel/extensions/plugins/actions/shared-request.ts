/** Merges identical requests that components make at the same time. */
export class SharedRequest {
    private readonly askers = new Set<() => void>()
    private timer: ReturnType<typeof setTimeout> | undefined

    /** Adds a component's request. Returns a function that withdraws it, unless it was already sent. */
    join(ask: () => void): () => void {
        this.askers.add(ask)
        this.timer ??= setTimeout(() => this.send())
        return () => this.askers.delete(ask)
    }

    private send(): void {
        const [ask] = this.askers
        this.askers.clear()
        this.timer = undefined
        ask?.()
    }
}
