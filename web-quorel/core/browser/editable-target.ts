const EDITABLE = 'input, textarea, select, [contenteditable="true"], [role="textbox"]'

/** Whether this element is a form field or editable text. Key presses on such an element must not trigger shortcuts. */
export function isEditableTarget(target: EventTarget | null): boolean {
    return target instanceof HTMLElement && (target.isContentEditable || target.closest(EDITABLE) !== null)
}
