const MODIFIERS = { meta: "metaKey", ctrl: "ctrlKey", alt: "altKey", shift: "shiftKey" } as const

const SHORT_NAMES: { [key: string]: string } = {
    " ": "space",
    "+": "plus",
    insert: "ins",
    delete: "del",
    arrowleft: "left",
    arrowright: "right",
    arrowup: "up",
    arrowdown: "down",
}

/** Punctuation keys of a Latin keyboard. On other keyboards, such as Russian ones, these keys can type letters. */
const LATIN_SIGNS: { [code: string]: string } = {
    Backquote: "`",
    BracketLeft: "[",
    BracketRight: "]",
    Semicolon: ";",
    Quote: "'",
    Comma: ",",
    Period: ".",
}

/**
 * Returns a key press as text, such as "q", "meta+j", "shift+right" or "ctrl+shift+plus". Plugins and some settings use
 * the same format. The order of the modifiers is always meta, ctrl, alt, shift.
 */
export function describeKeyPress(event: KeyboardEvent): string {
    return describe(event, event.key.toLowerCase())
}

/**
 * Like `describeKeyPress`, but reverses the effect of a non-Latin keyboard or, in the desktop application, of Option on
 * macOS: returns "q" for a Russian "й", and "alt+s" for Option+S, which types "ß". Undefined if neither applies.
 */
export function describeLatinKeyPress(event: KeyboardEvent): string | undefined {
    const isOfOtherScript = /^(?!\p{Script=Latin})\p{L}$/u.test(event.key)
    const isChangedByOption = event.altKey && window.desktopBridge?.platform === "darwin"
    if (!isOfOtherScript && !isChangedByOption) return undefined
    const key = LATIN_SIGNS[event.code] ?? event.code.match(/^(?:Key|Digit)(\w)$/)?.[1]?.toLowerCase()
    return key && describe(event, key)
}

function describe(event: KeyboardEvent, key: string): string {
    const held = Object.entries(MODIFIERS).flatMap(([name, flag]) => (event[flag] ? [name] : []))
    return [...held, SHORT_NAMES[key] ?? key].join("+")
}
