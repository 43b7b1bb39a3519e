import { isKeyOfFocusedControl } from "./focused-control"
import { describeKeyPress, describeLatinKeyPress } from "./key-combination"

/**
 * Answers false to suppress the key's default action. Whoever moves the focus to a text field needs that: the key's
 * letter would be typed there.
 */
export type KeyHandler = (event: KeyboardEvent) => unknown

interface KeyBinding {
    handler: KeyHandler
}

/** By combination. The newest stands last, and only that one acts. */
const bindings = new Map<string, KeyBinding[]>()

/**
 * Calls the handler when exactly this combination (see `describeKeyPress`) is pressed anywhere in the page, unless the
 * press belongs to the focused control. Returns what unbinds it, which brings an older binding of the key back.
 */
export function bindKey(combination: string, handler: KeyHandler): () => void {
    const binding = { handler }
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
    if (event.defaultPrevented || isKeyOfFocusedControl(event)) return
    const newest = findNewest(describeKeyPress(event)) ?? findNewest(describeLatinKeyPress(event))
    if (newest?.handler(event) === false) event.preventDefault()
}

const findNewest = (combination = "") => bindings.get(combination)?.at(-1)
