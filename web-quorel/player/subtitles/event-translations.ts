import type { CachedEvent } from "./event-track"

/** Lines that wait for their translation. A text that several have is asked for once. */
export class EventTranslations {
    private readonly waiting = new Map<string, Set<CachedEvent>>()

    constructor(private readonly request: (text: string) => void) {}

    await(event: CachedEvent): void {
        const text = event.assEvent.Text
        if (!text) return
        const others = this.waiting.get(text)
        if (others) {
            others.add(event)
            return
        }
        this.waiting.set(text, new Set([event]))
        this.request(text)
    }

    /** Gives the lines that now have their translation. */
    receive(text: string, translation: string): CachedEvent[] {
        const events = [...(this.waiting.get(text) ?? [])]
        this.waiting.delete(text)
        for (const event of events) event.translated = { ...event.assEvent, Text: translation }
        return events
    }

    reset(): void {
        this.waiting.clear()
    }
}
