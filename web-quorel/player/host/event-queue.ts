/**
 * Queues events until the first consumer is set. After that, events that arrive without a consumer are dropped, unless
 * `hold` was called.
 */
export class EventQueue<Event> {
    private kept: Event[] | null = []
    private consumer: ((event: Event) => void) | undefined

    put(event: Event): void {
        if (this.consumer) this.consumer(event)
        else this.kept?.push(event)
    }

    /**
     * Queues events again until the next consumer is set. Call this when a consumer will be set soon, for example
     * because a player is about to mount.
     */
    hold(): void {
        if (!this.consumer) this.kept ??= []
    }

    /** Passes queued and later events to the consumer. Returns a function that removes it. */
    setConsumer(consumer: (event: Event) => void): () => void {
        this.consumer = consumer
        const kept = this.kept ?? []
        this.kept = null
        for (const event of kept) consumer(event)
        return () => {
            if (this.consumer === consumer) this.consumer = undefined
        }
    }
}
