import { getTrackLanguageCode } from "../logic/track-language"

interface SubtitleFile {
    number: number
    language?: string | null
    label?: string | null
}

/** A whole file is translated by the server, or another one in the user's language takes its place. */
export type FileTranslation = { type: "request" } | { type: "select"; number: number }

/** Knows which subtitle files have been translated. A translation comes back with the number of its original. */
export class FileTranslations {
    /** Files that need no translation, or have it. */
    private readonly settled = new Set<number>()
    /** The only one whose translation is waited for: the newest request counts. */
    private awaited: number | undefined
    /** Requests without an answer, by their file. */
    private readonly requests = new Map<number, number>()

    /** What a chosen file needs; nothing when it can be shown as it is. */
    decide(number: number, files: SubtitleFile[], targetLanguage: string): FileTranslation | undefined {
        if (this.settled.has(number) || this.awaited === number) return undefined
        this.awaited = undefined
        const inLanguage = files.find((file) => getTrackLanguageCode(file) === targetLanguage)
        if (!inLanguage) {
            this.awaited = number
            this.requests.set(number, (this.requests.get(number) ?? 0) + 1)
            return { type: "request" }
        }
        const isTried = this.settled.has(inLanguage.number)
        this.settle(number)
        this.settle(inLanguage.number)
        return inLanguage.number === number || isTried ? undefined : { type: "select", number: inLanguage.number }
    }

    /** What a file that arrives is: one that the user adds can have the number of another. */
    receive(number: number | null | undefined): "translation" | "late translation" | "new" {
        const requests = this.requests.get(number ?? -1) ?? 0
        if (number == null || requests === 0) return "new"
        this.requests.set(number, requests - 1)
        if (this.awaited !== number) return "late translation"
        this.awaited = undefined
        this.settle(number)
        return "translation"
    }

    settle(number: number): void {
        this.settled.add(number)
    }

    /** Another language, or none, makes the translations so far void. */
    reset(): void {
        this.settled.clear()
        this.awaited = undefined
    }
}
