/*
 * Sends key presses to a text field and a button, and counts how many reach a listener that was
 * added after `hideInputMethodKeys` ran.
 */
import { beforeEach, expect, test, vi } from "vitest"
import { hideInputMethodKeys } from "./input-method-keys"

// Must come before the next listener is added. Capturing listeners of the window run in the order
// they were added, and a stopped event only skips later ones.
hideInputMethodKeys()
const listener = vi.fn()
window.addEventListener("keydown", listener, { capture: true })

beforeEach(() => {
    listener.mockClear()
    document.body.innerHTML = "<input><button>"
})

test.each([
    ["hides the key that confirms a word", "input", { keyCode: 229, isComposing: true }, 0],
    ["hides that key in Safari, where the composition has already ended", "input", { keyCode: 229 }, 0],
    ["keeps a key that submits the form during a composition", "input", { keyCode: 13, isComposing: true }, 1],
    ["keeps other keys in text fields", "input", { keyCode: 13 }, 1],
    ["keeps all keys outside text fields", "button", { keyCode: 229 }, 1],
])("%s", (_title, target, press, times) => {
    const event = new KeyboardEvent("keydown", { key: "Enter", bubbles: true, ...press })
    document.querySelector(target)?.dispatchEvent(event)
    expect(listener).toHaveBeenCalledTimes(times)
})
