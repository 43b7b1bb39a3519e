const JAPANESE_LETTER = /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u

/** Titles and summaries come with backticks where apostrophes are meant. */
export function withApostrophes(text: string | null | undefined): string | undefined {
    return text?.replaceAll("`", "'")
}

/** AniList's summaries are HTML. */
export function withoutMarkup(text: string | null | undefined): string {
    if (!text) return ""
    const lines = text.replace(/<br\s*\/?>(\r?\n)?/gi, "\n").replace(/<[a-z/!][^>]*>/gi, "")
    // Only entities are left to the parser, which would take a stray "<" and all that follows for a tag.
    return new DOMParser().parseFromString(lines.replaceAll("<", "&lt;"), "text/html").body.textContent ?? ""
}

/** For the `lang` of an element that shows a title: Japanese breaks and spaces its lines in its own way. */
export function languageOf(text: string | null | undefined): "ja" | undefined {
    return text && JAPANESE_LETTER.test(text) ? "ja" : undefined
}
