import type { KeyboardEvent } from "react"

const CONTROLS = "a[href], button, input, select, textarea, [tabindex]"

/** Keeps the Tab key inside an element: after the last control it focuses the first one, and vice versa. */
export function trapTabKey(event: KeyboardEvent<HTMLElement>): void {
    const { key, shiftKey, altKey, ctrlKey, metaKey, currentTarget } = event
    const focused = document.activeElement
    // React events also bubble up from menus, although menus render outside the element.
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
