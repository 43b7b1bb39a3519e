import { isKeyOfFocusedControl } from "./focused-control"
import { describeKeyPress, describeLatinKeyPress } from "./key-combination"

/**
 * Answers false to suppress the key's default action. Whoever moves the focus to a text field needs that: the key's
 * letter would be typed there.
 */
export type KeyHandler = (event: KeyboardEvent) => unknown

export interface KeyBindingOptions {
    /** Acts on as long as the key is held; anything else acts once for each press. */
    whileHeld?: boolean
}

interface KeyBinding extends KeyBindingOptions {
    handler: KeyHandler
}

/** By combination. The newest stands last, and only that one acts. */
const bindings = new Map<string, KeyBinding[]>()

/** The pressed key, by its place, when a binding has kept the browser from acting on it. */
let suppressedKey: string | undefined

/**
 * Calls the handler when exactly this combination (see `describeKeyPress`) is pressed anywhere in the page, unless the
 * press belongs to the focused control. Returns what unbinds it, which brings an older binding of the key back.
 */
export function bindKey(combination: string, handler: KeyHandler, options?: KeyBindingOptions): () => void {
    const binding = { handler, ...options }
    bindings.set(combination, [...(bindings.get(combination) ?? []), binding])
    // Added once, however often this runs.
    window.addEventListener("keydown", handlePress)
    return () => {
        const others = bindings.get(combination)?.filter((each) => each !== binding)
        bindings.set(combination, others ?? [])
    }
}

/** On the window, where a press arrives last: whoever handled it before has prevented its default. */
function handlePress(event: KeyboardEvent): void {
    if (!event.repeat) suppressedKey = undefined
    if (!event.defaultPrevented && !isKeyOfFocusedControl(event)) {
        const newest = findNewest(describeKeyPress(event)) ?? findNewest(describeLatinKeyPress(event))
        const isMeant = newest?.whileHeld || !event.repeat
        if (isMeant && newest?.handler(event) === false) suppressedKey = event.code
    }
    // The repetitions, too: the first press may have moved the focus to a text field, where they would be typed.
    if (event.code === suppressedKey) event.preventDefault()
}

const findNewest = (combination = "") => bindings.get(combination)?.at(-1)
