const EDITABLE = 'input, textarea, select, [contenteditable="true"], [role="textbox"]'

/** Whether key presses on this element enter text or select an option, so that they must not trigger shortcuts. */
export function isEditableTarget(target: EventTarget | null): boolean {
    return target instanceof HTMLElement && (target.isContentEditable || target.closest(EDITABLE) !== null)
}
