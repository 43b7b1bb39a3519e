/** Keeps what arrives until somebody takes it for the first time. From then on, what nobody takes is lost. */
export class EventInbox<Event> {
    private kept: Event[] | null = []
    private consumer: ((event: Event) => void) | undefined

    put(event: Event): void {
        if (this.consumer) this.consumer(event)
        else this.kept?.push(event)
    }

    /** Somebody is about to take what comes from now on. */
    hold(): void {
        if (!this.consumer) this.kept ??= []
    }

    /** Answers how to stop. */
    take(consumer: (event: Event) => void): () => void {
        this.consumer = consumer
        const kept = this.kept ?? []
        this.kept = null
        for (const event of kept) consumer(event)
        return () => {
            if (this.consumer === consumer) this.consumer = undefined
        }
    }
}
