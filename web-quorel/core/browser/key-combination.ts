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

/**
 * A key press as settings and plugins write it: the held modifiers, always in the order "meta+", "ctrl+", "alt+" and
 * "shift+", then the key's name in lower case, such as "q", "meta+j", "shift+right" or "ctrl+shift+plus".
 */
export function describeKeyPress(event: KeyboardEvent): string {
    const held = Object.entries(MODIFIERS).flatMap(([name, flag]) => (event[flag] ? [name] : []))
    const key = event.key.toLowerCase()
    return [...held, SHORT_NAMES[key] ?? key].join("+")
}
