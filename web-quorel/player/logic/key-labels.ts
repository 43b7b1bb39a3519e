const LABELS: Record<string, string> = {
    ArrowUp: "↑",
    ArrowDown: "↓",
    ArrowLeft: "←",
    ArrowRight: "→",
    BracketLeft: "[",
    BracketRight: "]",
    Space: "⎵",
}

/** What stands on a key, by its `KeyboardEvent.code`. */
export function getKeyCodeLabel(code: string): string {
    return LABELS[code] ?? code.match(/^Key([A-Z])$/)?.[1] ?? code
}
