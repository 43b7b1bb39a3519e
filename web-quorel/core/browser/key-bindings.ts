import { isKeyOfFocusedControl } from "./focused-control"
import { describeKeyPress, describeLatinKeyPress } from "./key-combination"

/**
 * Returns false to prevent the key's default action. This is necessary if the handler moves the focus to a text field,
 * where the key's letter would be typed.
 */
export type KeyHandler = (event: KeyboardEvent) => unknown

export interface KeyBindingOptions {
    /** Whether the handler runs repeatedly while the key is held. By default, it runs once for each press. */
    whileHeld?: boolean
}

interface KeyBinding extends KeyBindingOptions {
    handler: KeyHandler
}

/** Bindings by key combination, the newest one last. Only the newest one runs. */
const bindings = new Map<string, KeyBinding[]>()

/** The `code` of the pressed key if a binding has prevented its default action. */
let suppressedKey: string | undefined

/**
 * Calls the handler when this combination (see `describeKeyPress`) is pressed, unless the focused control or another
 * listener handles the key press. Returns a function that removes the binding, so that an older binding of the same
 * combination applies again.
 */
export function bindKey(combination: string, handler: KeyHandler, options?: KeyBindingOptions): () => void {
    const binding = { handler, ...options }
    bindings.set(combination, [...(bindings.get(combination) ?? []), binding])
    // Adding the same listener again has no effect.
    window.addEventListener("keydown", handlePress)
    return () => {
        const others = bindings.get(combination)?.filter((each) => each !== binding)
        bindings.set(combination, others ?? [])
    }
}

/**
 * Runs after the listeners of elements and of the document. If one of them prevents the event's default action, no
 * binding runs.
 */
function handlePress(event: KeyboardEvent): void {
    if (!event.repeat) suppressedKey = undefined
    if (!event.defaultPrevented && !isKeyOfFocusedControl(event)) {
        const newest = findNewest(describeKeyPress(event)) ?? findNewest(describeLatinKeyPress(event))
        const isMeant = newest?.whileHeld || !event.repeat
        if (isMeant && newest?.handler(event) === false) suppressedKey = event.code
    }
    // Also suppress the repeated events of a held key. Otherwise they would enter text if the first event has moved the
    // focus to a text field.
    if (event.code === suppressedKey) event.preventDefault()
}

const findNewest = (combination = "") => bindings.get(combination)?.at(-1)
