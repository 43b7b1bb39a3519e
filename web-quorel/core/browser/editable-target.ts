const EDITABLE = 'input, textarea, select, [contenteditable="true"], [role="textbox"]'

/** Whether a key press on this element is typing, so that no shortcut may take it. */
export function isEditableTarget(target: EventTarget | null): boolean {
    return target instanceof HTMLElement && (target.isContentEditable || target.closest(EDITABLE) !== null)
}
