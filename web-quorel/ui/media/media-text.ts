const JAPANESE_LETTER = /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u

/** Titles and summaries come with backticks where apostrophes are meant. */
export function withApostrophes(text: string | null | undefined): string | undefined {
    return text?.replaceAll("`", "'")
}

/** AniList's summaries are HTML. */
export function withoutMarkup(text: string | null | undefined): string {
    return text?.replace(/<[^>]+>/g, "") ?? ""
}

/** For the `lang` of an element that shows a title: Japanese breaks and spaces its lines in its own way. */
export function languageOf(text: string | null | undefined): "ja" | undefined {
    return text && JAPANESE_LETTER.test(text) ? "ja" : undefined
}
