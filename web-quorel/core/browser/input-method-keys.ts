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
    // In Safari, `isComposing` is already false when Enter confirms a word, and only the key code identifies the event.
    if (!isInField || !(event.isComposing || event.keyCode === 229)) return
    event.stopImmediatePropagation()
    // Otherwise, Chromium would clear a search field.
    if (event.key === "Escape") event.preventDefault()
}
