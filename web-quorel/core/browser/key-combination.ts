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

/** Punctuation keys of a Latin keyboard, which type letters on some other keyboards. */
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
 * Returns a key press in the notation of settings and plugins: the held modifiers, always in the order "meta+",
 * "ctrl+", "alt+" and "shift+", then the key's name in lower case, such as "q", "meta+j", "shift+right" or
 * "ctrl+shift+plus".
 */
export function describeKeyPress(event: KeyboardEvent): string {
    return describe(event, event.key.toLowerCase())
}

/**
 * Like `describeKeyPress`, but uses the key's position on a Latin keyboard: "q" for a Russian "й", and "alt+s" on
 * macOS, where Option turns "s" into "ß". Undefined for other key presses.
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
