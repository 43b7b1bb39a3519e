const LABELS: Record<string, string> = {
    ArrowUp: "↑",
    ArrowDown: "↓",
    ArrowLeft: "←",
    ArrowRight: "→",
    BracketLeft: "[",
    BracketRight: "]",
    Space: "⎵",
}

/** The characters that the user's keyboard types, by `KeyboardEvent.code`. */
export type KeyboardLayout = ReadonlyMap<string, string>

/**
 * Returns the label of a key, given its `KeyboardEvent.code`. If `layout` has no Latin character for the key, this is
 * its label on a US keyboard, or the code itself.
 */
export function getKeyCodeLabel(code: string, layout?: KeyboardLayout): string {
    const typed = layout?.get(code) ?? ""
    if (/^\p{Script=Latin}$/u.test(typed)) return typed === "ß" ? typed : typed.toUpperCase()
    return LABELS[code] ?? code.match(/^Key([A-Z])$/)?.[1] ?? code
}
