export type TextFormatting = "none" | "lowercase" | "uppercase" | "titlecase" | "capitalize"

const FORMATTINGS: Record<TextFormatting, (text: string) => string> = {
    none: (text) => text,
    lowercase: (text) => text.toLowerCase(),
    uppercase: (text) => text.toUpperCase(),
    titlecase: (text) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase(),
    capitalize: (text) => text.replace(/\b\w/g, (letter) => letter.toUpperCase()),
}

export const applyTextFormatting = (text: string, formatting: TextFormatting) => FORMATTINGS[formatting](text)
