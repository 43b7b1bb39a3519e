import type { Tell } from "./ipc-renderer"

/**
 * Reports to the main process where the user requested a context menu, and which editing commands are available there.
 */
export function reportContextMenus(tell: Tell) {
    window.addEventListener("contextmenu", (event) => {
        if (event.defaultPrevented) return
        const field = event.target instanceof Element ? event.target.closest(EDITABLE) : null
        const isEditable = field !== null
        const hasSelection = isInputField(field)
            ? field.selectionStart !== field.selectionEnd
            : !(window.getSelection()?.isCollapsed ?? true)
        const editFlags = {
            canUndo: isEditable,
            canRedo: isEditable,
            canCut: isEditable && hasSelection,
            canCopy: hasSelection,
            canPaste: isEditable,
            canSelectAll: true,
        }
        tell("context-menu", "", [{ x: event.clientX, y: event.clientY, isEditable, editFlags }])
    })
}

const EDITABLE = "input, textarea, [contenteditable]:not([contenteditable=false])"

const isInputField = (element: Element | null): element is HTMLInputElement | HTMLTextAreaElement =>
    element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement
