const JAPANESE_LETTER = /[\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Han}]/u

/** Replaces backticks with apostrophes, because some titles and summaries confuse the two. */
export function withApostrophes(text: string | null | undefined): string | undefined {
    return text?.replaceAll("`", "'")
}

/** Converts a summary from AniList, which is HTML, to plain text. */
export function withoutMarkup(text: string | null | undefined): string {
    if (!text) return ""
    const lines = text.replace(/<br\s*\/?>(\r?\n)?/gi, "\n").replace(/<[a-z/!][^>]*>/gi, "")
    // The parser is only used to decode entities. Escape each remaining "<" first, otherwise the parser would treat it
    // and the text after it as a tag.
    return new DOMParser().parseFromString(lines.replaceAll("<", "&lt;"), "text/html").body.textContent ?? ""
}

/**
 * Returns the `lang` attribute for an element that shows the text. With "ja", the element gets the styles for Japanese
 * text, such as its line breaks.
 */
export function languageOf(text: string | null | undefined): "ja" | undefined {
    return text && JAPANESE_LETTER.test(text) ? "ja" : undefined
}
