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

/** Where other scripts have further letters. */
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
 * A key press as settings and plugins write it: the held modifiers, always in the order "meta+", "ctrl+", "alt+" and
 * "shift+", then the key's name in lower case, such as "q", "meta+j", "shift+right" or "ctrl+shift+plus".
 */
export function describeKeyPress(event: KeyboardEvent): string {
    return describe(event, event.key.toLowerCase())
}

/**
 * The same press by the key's place on a Latin keyboard, if it has typed something else: "q" for a Russian "й", and on
 * macOS "alt+s" where Option makes an "ß" of it.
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
