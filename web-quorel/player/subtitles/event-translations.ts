import type { LibassEvent } from "./libass-records"

/** Translations of subtitle lines, by original text. A text that occurs in several lines is requested only once. */
export class EventTranslations {
    private readonly awaited = new Set<string>()
    private readonly known = new Map<string, string>()

    constructor(private readonly request: (text: string) => void) {}

    /** Returns the translated line. If its translation isn't known yet, requests it and returns undefined. */
    translate(line: LibassEvent): LibassEvent | undefined {
        const translation = this.known.get(line.Text)
        if (translation !== undefined) return { ...line, Text: translation }
        if (line.Text && !this.awaited.has(line.Text)) {
            this.awaited.add(line.Text)
            this.request(line.Text)
        }
        return undefined
    }

    /** Returns false if no request for this text is pending. */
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
