import type { KeyboardEvent } from "react"

const CONTROLS = "a[href], button, input, select, textarea, [tabindex]"

/** Tab goes from the last control of an element to the first, and back. */
export function goRound(event: KeyboardEvent<HTMLElement>): void {
    const { key, shiftKey, altKey, ctrlKey, metaKey, currentTarget } = event
    const focused = document.activeElement
    // React also tells of the keys in menus, which are drawn elsewhere.
    if (key !== "Tab" || altKey || ctrlKey || metaKey || !currentTarget.contains(focused)) return

    const controls = [...currentTarget.querySelectorAll<HTMLElement>(CONTROLS)].filter(canBeReached)
    const ahead = shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING
    if (controls.some((control) => focused && focused.compareDocumentPosition(control) & ahead)) return
    event.preventDefault()
    controls.at(shiftKey ? -1 : 0)?.focus()
}

function canBeReached(control: HTMLElement): boolean {
    return (
        control.tabIndex >= 0 &&
        !control.matches(":disabled, [inert], [inert] *") &&
        control.checkVisibility({ visibilityProperty: true })
    )
}
