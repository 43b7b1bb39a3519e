/** Components that mount together have the same to ask of the plugins: one of them asks for all. */
export class SharedRequest {
    private readonly askers = new Set<() => void>()
    private timer: ReturnType<typeof setTimeout> | undefined

    /** Returns what takes the component out again, should it go before anyone has asked. */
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
