/** The `keyCode` of keydown events whose key an input method handles. */
const INPUT_METHOD_KEY_CODE = 229

/**
 * Hides the keys that an input method handles in a text field from all other listeners. For example, Enter confirms a
 * Japanese word and Escape discards it, so these keys must not submit the text or close a dialog. Call this before other
 * code listens for keys.
 */
export function hideInputMethodKeys(): void {
    window.addEventListener("keydown", handlePress, { capture: true })
}

function handlePress(event: KeyboardEvent): void {
    const isInField = event.target instanceof HTMLInputElement || event.target instanceof HTMLTextAreaElement
    // Don't check `isComposing`: in Safari, it's already false when Enter confirms a word, and it's also true for keys
    // that the input method leaves to the browser, such as an Enter key that submits a form.
    if (!isInField || event.keyCode !== INPUT_METHOD_KEY_CODE) return
    event.stopImmediatePropagation()
    // Otherwise, Chromium would clear a search field.
    if (event.key === "Escape") event.preventDefault()
}
