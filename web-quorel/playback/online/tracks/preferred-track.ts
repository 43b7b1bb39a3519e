import type { OnlinestreamAudioTrackPreference } from "@/core/state/onlinestream-preferences"
import { normalizeOnlinestreamTrackText } from "../onlinestream-options"

/** What sources call a language, by the code that stands for them all. */
const LANGUAGE_TEXTS = {
    eng: ["en", "eng", "english"],
    jpn: ["ja", "jp", "jap", "jpn", "japanese"],
    fra: ["fr", "fra", "fre", "french"],
    spa: ["es", "spa", "spanish"],
    por: ["pt", "por", "portuguese"],
    deu: ["de", "deu", "ger", "german"],
    ita: ["it", "ita", "italian"],
    rus: ["ru", "rus", "russian"],
    kor: ["ko", "kor", "korean"],
    zho: ["zh", "zho", "chi", "chinese"],
}

const LANGUAGE_CODES = new Map(
    Object.entries(LANGUAGE_TEXTS).flatMap(([code, texts]) => texts.map((text) => [text, code])),
)

/** "en-US" and "English" give "eng". */
export function normalizeLanguageCode(text: string | null | undefined): string {
    const [language = ""] = normalizeOnlinestreamTrackText(text).split("-")
    return LANGUAGE_CODES.get(language) ?? language
}

interface AudioTrack {
    id: number
    name: string
    language?: string
}

/** Ids change from one episode to the next, so names and languages go first. */
export function findPreferredAudioTrack<Track extends AudioTrack>(
    tracks: Track[],
    preference: OnlinestreamAudioTrackPreference | undefined,
): Track | undefined {
    if (!preference) return undefined
    const name = normalizeOnlinestreamTrackText(preference.name)
    const language = normalizeLanguageCode(preference.language)
    const hasName = (track: Track) => !!name && normalizeOnlinestreamTrackText(track.name) === name
    const hasLanguage = (track: Track) => !!language && normalizeLanguageCode(track.language) === language
    return (
        tracks.find((track) => hasName(track) && (!language || hasLanguage(track))) ??
        tracks.find(hasLanguage) ??
        tracks.find(hasName) ??
        tracks.find(({ id }) => id === preference.trackId)
    )
}
