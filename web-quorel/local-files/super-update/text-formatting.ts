/**
 * Changes the letter case of a text through a table with one function per formatting, which the
 * `Record` type keeps complete.
 */
export type TextFormatting = "none" | "lowercase" | "uppercase" | "titlecase" | "capitalize"

/** The first letter of a word. An apostrophe doesn't end a word. */
const WORD_START = /(?<![\p{L}\p{M}\p{N}_]['’]?)\p{L}/gu

const FORMATTINGS: Record<TextFormatting, (text: string) => string> = {
    none: (text) => text,
    lowercase: (text) => text.toLowerCase(),
    uppercase: (text) => text.toUpperCase(),
    // Treats the text as one unit: "kites AND wind" becomes "Kites and wind".
    titlecase: (text) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase(),
    // Raises the first letter of each word and leaves the rest alone: "don't STOP" becomes "Don't
    // STOP".
    capitalize: (text) => text.replace(WORD_START, (letter) => letter.toUpperCase()),
}

export const applyTextFormatting = (text: string, formatting: TextFormatting) => FORMATTINGS[formatting](text)
