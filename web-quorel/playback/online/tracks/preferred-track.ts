import type { OnlinestreamAudioTrackPreference } from "@/core/state/onlinestream-preferences"
import { normalizeOnlinestreamTrackText } from "../onlinestream-options"

/** Names and codes that sources use for a language, keyed by the common code that replaces them. */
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

/** Returns the same code for all known names of a language, such as "eng" for "en-US" and "English". */
export function normalizeLanguageCode(text: string | null | undefined): string {
    const [language = ""] = normalizeOnlinestreamTrackText(text).split("-")
    return LANGUAGE_CODES.get(language) ?? language
}

interface AudioTrack {
    id: number
    name: string
    language?: string
}

/** Finds the track by name and language first, because the IDs can differ between episodes. */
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
