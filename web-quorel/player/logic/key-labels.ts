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
 * Returns a label for the key with the given `KeyboardEvent.code`: the Latin letter that the key types in `layout`, or
 * else a label for US keyboards, or else the code itself.
 */
export function getKeyCodeLabel(code: string, layout?: KeyboardLayout): string {
    const typed = layout?.get(code) ?? ""
    if (/^\p{Script=Latin}$/u.test(typed)) return typed === "ß" ? typed : typed.toUpperCase()
    return LABELS[code] ?? code.match(/^Key([A-Z])$/)?.[1] ?? code
}
