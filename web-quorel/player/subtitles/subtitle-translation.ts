import { isInTargetLanguage } from "../logic/track-language"
import type { EmbeddedSubtitleTrack } from "./embedded-subtitle-track"
import { EventTranslations } from "./event-translations"
import { FileTranslations } from "./file-translations"
import type { LibassEvent } from "./libass-records"

/** Translates the subtitles of one playback. Existing translations are kept while translation is off. */
export class SubtitleTranslation {
    readonly files = new FileTranslations()
    private readonly events: EventTranslations
    private keptLanguage: string | null

    constructor(
        /** Null if subtitles aren't translated. */
        public language: string | null,
        requestText: (text: string) => void,
    ) {
        this.keptLanguage = language
        this.events = new EventTranslations(requestText)
    }

    setLanguage(language: string | null): void {
        this.language = language
        if (!language || language === this.keptLanguage) return
        this.keptLanguage = language
        this.files.reset()
        this.events.reset()
    }

    isNeededFor({ info }: EmbeddedSubtitleTrack): boolean {
        return this.language !== null && !isInTargetLanguage(info, this.language)
    }

    /** Returns the translated lines. Leaves out lines without a known translation, and requests their translation. */
    translate(lines: LibassEvent[]): LibassEvent[] {
        return lines.flatMap((line) => this.events.translate(line) ?? [])
    }

    /** Returns false if no request for this text is pending. */
    receiveText(text: string, translation: string): boolean {
        return this.events.receive(text, translation)
    }
}
