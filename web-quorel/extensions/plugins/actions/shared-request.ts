/** Merges identical requests into one if their components mount together. */
export class SharedRequest {
    private readonly askers = new Set<() => void>()
    private timer: ReturnType<typeof setTimeout> | undefined

    /** Returns a function that removes the component's request if nothing has been sent yet. */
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
