/** Codes and names that files use for each language. */
const LANGUAGE_NAMES = {
    en: "en, eng, english",
    ru: "ru, rus, russian",
    fr: "fr, fre, fra, french, français",
    de: "de, ger, deu, german, deutsch",
    es: "es, spa, spanish, español, castellano",
    it: "it, ita, italian, italiano",
    pt: "pt, por, portuguese, português, brazilian",
    nl: "nl, dut, nld, dutch, nederlands",
    pl: "pl, pol, polish, polski",
    uk: "uk, ukr, ukrainian",
    ja: "ja, jpn, japanese",
    zh: "zh, chi, zho, chinese",
    ko: "ko, kor, korean",
    ar: "ar, ara, arabic",
    hi: "hi, hin, hindi",
    tr: "tr, tur, turkish",
    vi: "vi, vie, vietnamese",
    sv: "sv, swe, swedish, svenska",
    da: "da, dan, danish, dansk",
    fi: "fi, fin, finnish, suomi",
    no: "no, nor, nb, nob, norwegian, norsk",
    el: "el, gre, greek",
    he: "he, heb, hebrew",
    id: "id, ind, indonesian",
    th: "th, tha, thai",
}

const LANGUAGE_CODE_ALIASES = new Map(
    Object.entries(LANGUAGE_NAMES).flatMap(([code, names]) => names.split(", ").map((name) => [name, code] as const)),
)

/**
 * Characters that identify a language. Japanese comes before Chinese, because Japanese text also contains Chinese
 * characters.
 */
const SCRIPT_LANGUAGE_PATTERNS: [string, RegExp][] = [
    ["ko", /[\uAC00-\uD7AF]/],
    ["ja", /[\u3040-\u30FF]/],
    ["zh", /[\u4E00-\u9FFF]/],
    ["uk", /[ЄІЇҐєіїґ]/],
    ["ru", /[\u0400-\u04FF]/],
    ["th", /[\u0E00-\u0E7F]/],
    ["ar", /[\u0600-\u06FF]/],
    ["he", /[\u0590-\u05FF]/],
    ["el", /[\u0370-\u03FF]/],
    ["hi", /[\u0900-\u097F]/],
    ["bn", /[\u0980-\u09FF]/],
]

/**
 * Of the languages above, only Vietnamese uses these letters. Letters with simpler accents aren't listed, because other
 * languages also use them.
 */
const VIETNAMESE_LETTERS = /[ạảầấậẩẫằắặẳẵẹẻẽềếệểễịỉọỏồốộổỗơờớợởỡụủưừứựửữỵỷỹ]/

export interface TrackTexts {
    /** A language code or name. */
    language?: string | null
    label?: string | null
}

/** Returns the track's two-letter language code, based on its language or, failing that, its label. */
export function getTrackLanguageCode({ language, label }: TrackTexts): string | undefined {
    const code = language ? toLanguageCode(language) : undefined
    if (code || !label) return code
    return findScriptLanguage(label) ?? findNamedLanguage(label) ?? (VIETNAMESE_LETTERS.test(label) ? "vi" : undefined)
}

/**
 * Whether the track is in the target language for translations, such as "en-US". Ignores the target's region, because
 * tracks rarely specify theirs.
 */
export function isInTargetLanguage(track: TrackTexts, targetLanguage: string): boolean {
    const language = targetLanguage.replace(/-[A-Z]{2}$/, "")
    return getTrackLanguageCode(track) === (toLanguageCode(language) ?? language)
}

/** Whether the track seems to be in the wanted language, which can be a code or a name. */
export function trackMatchesLanguage(track: TrackTexts & { title?: string | null }, wanted: string): boolean {
    const wish = normalize(wanted)
    if (!wish) return false
    const wishedCode = toLanguageCode(wish) ?? wish
    const { language, label, title } = track
    if (getTrackLanguageCode({ language, label: label || title }) === wishedCode) return true

    const names = (word: string) => word === wish || toLanguageCode(word) === wishedCode
    const ownName = language ? normalize(language) : undefined
    if (ownName && (ownName === wishedCode || names(ownName))) return true
    return [language, label, title].flatMap(splitWords).some(names)
}

/**
 * Returns a track with the same language and label, or else one with the same language, or else one with the same
 * label.
 */
export function findSameTrack<Track extends TrackTexts>(tracks: Track[], { language, label }: TrackTexts) {
    const has = (text: string | null | undefined, wanted: string | null | undefined) =>
        !!wanted?.trim() && normalize(text ?? "") === normalize(wanted)
    const hasLanguage = (track: Track) => has(track.language, language)
    const hasLabel = (track: Track) => has(track.label, label)
    return (
        tracks.find((track) => hasLanguage(track) && hasLabel(track)) ??
        tracks.find(hasLanguage) ??
        tracks.find(hasLabel)
    )
}

function toLanguageCode(text: string): string | undefined {
    const name = normalize(text)
    return LANGUAGE_CODE_ALIASES.get(name) ?? (name.length === 2 ? name : undefined)
}

function findScriptLanguage(text: string): string | undefined {
    return SCRIPT_LANGUAGE_PATTERNS.find(([, characters]) => characters.test(text))?.[0]
}

function findNamedLanguage(text: string): string | undefined {
    return splitWords(text).flatMap((word) => LANGUAGE_CODE_ALIASES.get(word) ?? [])[0]
}

function splitWords(text: string | null | undefined): string[] {
    return text?.toLowerCase().match(/[a-z0-9\u00C0-\u00FF]+/g) ?? []
}

function normalize(text: string): string {
    return text.trim().toLowerCase()
}
