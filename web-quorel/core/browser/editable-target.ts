/** Whether a key press on this element is typing, so that no shortcut may take it. */
export function isEditableTarget(target: EventTarget | null): boolean {
    return target instanceof HTMLElement && (target.isContentEditable || target.matches("input, textarea, select"))
}
