import { focusReplacements, returnFocus } from "@/ui/overlays/focus-return"

const CONTROLS = "a[href], button, input, select, textarea, [tabindex='0']"

/**
 * A `ref` callback for an element that contains the rows of a list. When the row with the focus is removed, the focus
 * moves to the next row, otherwise to the previous one, otherwise to the element's first control, such as an "Add"
 * button. This also works if the row is removed long after the user has confirmed its deletion.
 */
export function keepFocusInList(list: HTMLElement | null) {
    if (!list) return
    let focused: Element | null = null
    const noteFocus = ({ target }: Event) => {
        focused = target as Element
    }
    const removals = new MutationObserver((records) => {
        if (!focused || focused.isConnected) return
        const heir = findNextControl(list, focused, records)
        if (heir) focusReplacements.set(focused, heir)
        returnFocus(focused)
        focused = heir ?? null
    })
    list.addEventListener("focusin", noteFocus)
    removals.observe(list, { subtree: true, childList: true })
    return () => {
        list.removeEventListener("focusin", noteFocus)
        removals.disconnect()
    }
}

function findNextControl(list: Element, focused: Element, records: MutationRecord[]): Element | undefined {
    for (const { removedNodes, nextSibling, previousSibling } of records) {
        const row = [...removedNodes].find((node) => node.contains(focused))
        if (!row) continue
        const others = [nextSibling, previousSibling].filter((node) => node?.nodeName === row.nodeName)
        return [...others, list].map(findControl).find(Boolean)
    }
}

export function findControl(node: Node | null): HTMLElement | undefined {
    if (!(node instanceof Element) || !node.isConnected) return undefined
    return [...node.querySelectorAll<HTMLElement>(CONTROLS)].find(
        (control) => !control.matches(":disabled") && control.checkVisibility(),
    )
}
