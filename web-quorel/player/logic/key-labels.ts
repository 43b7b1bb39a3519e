const LABELS: Record<string, string> = {
    ArrowUp: "↑",
    ArrowDown: "↓",
    ArrowLeft: "←",
    ArrowRight: "→",
    BracketLeft: "[",
    BracketRight: "]",
    Space: "⎵",
}

/** What the user's keyboard types, by `KeyboardEvent.code`. */
export type KeyboardLayout = ReadonlyMap<string, string>

/** What stands on a key, by its `KeyboardEvent.code`; without a layout that says it, on an American keyboard. */
export function getKeyCodeLabel(code: string, layout?: KeyboardLayout): string {
    const typed = layout?.get(code) ?? ""
    if (/^\p{Script=Latin}$/u.test(typed)) return typed === "ß" ? typed : typed.toUpperCase()
    return LABELS[code] ?? code.match(/^Key([A-Z])$/)?.[1] ?? code
}
