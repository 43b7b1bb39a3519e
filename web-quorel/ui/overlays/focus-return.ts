import { type FocusEvent, useRef } from "react"

/**
 * Returns event handlers for a panel that restore the previous focus when the panel closes. Needed because Radix
 * returns the focus only to a trigger, but most panels are opened by code. Call this in a component that mounts
 * together with the panel.
 */
export function useFocusReturn(onCloseAutoFocus?: (event: Event) => void) {
    const origin = useRef<Element | null>(document.activeElement)
    return {
        onBlur({ relatedTarget }: FocusEvent): void {
            // If a menu item opened the panel, the item disappears with its menu, and the menu focuses its trigger.
            // Return the focus to this trigger.
            if (!findHeir(origin.current)?.isConnected) origin.current = relatedTarget
        },
        onCloseAutoFocus(event: Event): void {
            onCloseAutoFocus?.(event)
            if (!event.defaultPrevented && returnFocus(origin.current)) event.preventDefault()
        },
    }
}

/**
 * Focuses the element or, if it has been removed, its replacement. Does nothing and returns false if another element
 * has the focus, or if there is no element to focus.
 */
export function returnFocus(origin: Element | null): boolean {
    const heir = findHeir(origin)
    if (document.activeElement !== document.body || !canTakeFocus(heir)) return false
    if (heir.matches(":disabled")) returnFocusOnceEnabled(heir)
    else heir.focus({ preventScroll: true })
    return true
}

/** Needed because a button may be disabled during the request that its dialog has started. */
function returnFocusOnceEnabled(control: HTMLElement): void {
    const observer = new MutationObserver(() => {
        observer.disconnect()
        returnFocus(control)
    })
    observer.observe(control, { attributeFilter: ["disabled"] })
}

/**
 * For each control that had the focus when its row was removed from a list, the control that gets the focus instead.
 */
export const focusReplacements = new WeakMap<Element, Element>()

function findHeir(element: Element | null): Element | null {
    const heir = element && !element.isConnected && focusReplacements.get(element)
    return heir ? findHeir(heir) : element
}

function canTakeFocus(element: Element | null): element is HTMLElement {
    return element instanceof HTMLElement && element.isConnected && element !== document.body
}
