import { getTrackLanguageCode } from "../logic/track-language"
import type { EventTrack } from "./event-track"
import { EventTranslations } from "./event-translations"
import { FileTranslations } from "./file-translations"
import type { LibassEvent } from "./libass-records"

/** The translation of one playback's subtitles. What is translated is kept while the translation is off. */
export class SubtitleTranslation {
    readonly files = new FileTranslations()
    private readonly events: EventTranslations
    private keptLanguage: string | null

    constructor(
        /** Null while nothing is translated. */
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

    isNeededFor({ info }: EventTrack): boolean {
        return this.language !== null && getTrackLanguageCode(info) !== this.language
    }

    /** Leaves out the lines whose translation is on its way. */
    translate(lines: LibassEvent[]): LibassEvent[] {
        return lines.flatMap((line) => this.events.translate(line) ?? [])
    }

    /** False when nobody waits for it. */
    receiveText(text: string, translation: string): boolean {
        return this.events.receive(text, translation)
    }
}
