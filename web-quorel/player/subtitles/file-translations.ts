import { isInTargetLanguage } from "../logic/track-language"

interface SubtitleFile {
    number: number
    language?: string | null
    label?: string | null
}

/**
 * "request": the server must translate the file. "select": a file that is already in the target language replaces it.
 */
export type FileTranslation = { type: "request" } | { type: "select"; number: number }

/** Determines which subtitle files need a translation, and recognizes translations among the received files. */
export class FileTranslations {
    /** Files that are translated or need no translation. */
    private readonly settled = new Set<number>()
    /** Number of the file whose translation is expected. Only the latest request counts. */
    private awaited: number | undefined
    /** Number of unanswered requests for each file. */
    private readonly requests = new Map<number, number>()

    /** Returns how to get a translation of the selected file. Undefined if there is nothing to do. */
    decide(number: number, files: SubtitleFile[], targetLanguage: string): FileTranslation | undefined {
        if (this.settled.has(number) || this.awaited === number) return undefined
        this.awaited = undefined
        const candidates = files.filter((file) => isInTargetLanguage(file, targetLanguage))
        const inLanguage = candidates.find((file) => file.number === number) ?? candidates[0]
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

    /**
     * Returns whether a received file is a translation of the file with this number. A file that the user adds can have
     * the same number, so the result depends on the pending requests.
     */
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

    /** Forgets which files are translated. Call this when the target language changes. */
    reset(): void {
        this.settled.clear()
        this.awaited = undefined
    }
}
