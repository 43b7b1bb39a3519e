import { type FocusEvent, useRef } from "react"

/**
 * Gives the focus back to where it was before a panel opened: the primitive only knows a trigger, and most panels are
 * opened by code. To be called where the panel is drawn, so that it starts anew each time.
 */
export function useFocusReturn(onCloseAutoFocus?: (event: Event) => void) {
    const origin = useRef<Element | null>(document.activeElement)
    return {
        onBlur({ relatedTarget }: FocusEvent): void {
            // The item of a menu that opened the panel goes with its menu, which then wants the focus for its trigger.
            if (!findHeir(origin.current)?.isConnected) origin.current = relatedTarget
        },
        onCloseAutoFocus(event: Event): void {
            onCloseAutoFocus?.(event)
            if (!event.defaultPrevented && returnFocus(origin.current)) event.preventDefault()
        },
    }
}

/** Unless somebody has it. Answers whether the element, or its heir, was there to take it. */
export function returnFocus(origin: Element | null): boolean {
    const heir = findHeir(origin)
    if (document.activeElement !== document.body || !canTakeFocus(heir)) return false
    if (heir.matches(":disabled")) returnFocusOnceEnabled(heir)
    else heir.focus({ preventScroll: true })
    return true
}

/** A button may be disabled while the request runs about which its dialog asked. */
function returnFocusOnceEnabled(control: HTMLElement): void {
    const observer = new MutationObserver(() => {
        observer.disconnect()
        returnFocus(control)
    })
    observer.observe(control, { attributeFilter: ["disabled"] })
}

/** What takes the place of a control that had the focus when its row went. */
export const focusHeirs = new WeakMap<Element, Element>()

function findHeir(element: Element | null): Element | null {
    const heir = element && !element.isConnected && focusHeirs.get(element)
    return heir ? findHeir(heir) : element
}

function canTakeFocus(element: Element | null): element is HTMLElement {
    return element instanceof HTMLElement && element.isConnected && element !== document.body
}
