import type { LibassEvent } from "./libass-records"

/** Translations of lines by their text, which is asked for once, however many lines have it. */
export class EventTranslations {
    private readonly awaited = new Set<string>()
    private readonly known = new Map<string, string>()

    constructor(private readonly request: (text: string) => void) {}

    /** Nothing while the translation is on its way. */
    translate(line: LibassEvent): LibassEvent | undefined {
        const translation = this.known.get(line.Text)
        if (translation !== undefined) return { ...line, Text: translation }
        if (line.Text && !this.awaited.has(line.Text)) {
            this.awaited.add(line.Text)
            this.request(line.Text)
        }
        return undefined
    }

    /** False when nobody waits for it. */
    receive(text: string, translation: string): boolean {
        if (!this.awaited.delete(text)) return false
        this.known.set(text, translation)
        return true
    }

    reset(): void {
        this.awaited.clear()
        this.known.clear()
    }
}
