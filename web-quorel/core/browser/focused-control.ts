import { isEditableTarget } from "./editable-target"

/**
 * Keys that a focused control handles. `defaultPrevented` doesn't identify all these key presses, because controls
 * don't always prevent the event's default action.
 */
const KEYS_OF_CONTROLS = [
    { controls: "button, summary, [role=button]", keys: /^(Enter| )$/ },
    { controls: "a[href]", keys: /^Enter$/ },
    // In comboboxes, menus and lists, typing moves to the option that begins with the typed text.
    { controls: "[role=combobox]", keys: /^[\p{L}\p{N}]$/u },
    { controls: "[role=menu], [role=listbox]", keys: /./ },
]

/** Whether the focused control handles this key press itself. Such a key press must not trigger a shortcut. */
export function isKeyOfFocusedControl({ target, key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean {
    if (isEditableTarget(target)) return true
    if (!(target instanceof Element) || ctrlKey || altKey || metaKey) return false
    return KEYS_OF_CONTROLS.some(({ controls, keys }) => keys.test(key) && target.closest(controls))
}
