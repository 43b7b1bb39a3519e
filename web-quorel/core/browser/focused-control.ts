import { isEditableTarget } from "./editable-target"

/** What a control does by itself, without cancelling the press. */
const KEYS_OF_CONTROLS = [
    { controls: "button, summary, [role=button]", keys: /^(Enter| )$/ },
    { controls: "a[href]", keys: /^Enter$/ },
    // Both choose the entry that begins with what is typed.
    { controls: "[role=combobox]", keys: /^[\p{L}\p{N}]$/u },
    { controls: "[role=menu], [role=listbox]", keys: /./ },
]

/** Whether the focused control needs this press itself, so that no shortcut may take it. */
export function isKeyOfFocusedControl({ target, key, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean {
    if (isEditableTarget(target)) return true
    if (!(target instanceof Element) || ctrlKey || altKey || metaKey) return false
    return KEYS_OF_CONTROLS.some(({ controls, keys }) => keys.test(key) && target.closest(controls))
}
