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
            if (!origin.current?.isConnected) origin.current = relatedTarget
        },
        onCloseAutoFocus(event: Event): void {
            onCloseAutoFocus?.(event)
            if (!event.defaultPrevented && returnFocus(origin.current)) event.preventDefault()
        },
    }
}

/** Unless somebody has it. Answers whether the element was there to take it. */
export function returnFocus(origin: Element | null): boolean {
    if (document.activeElement !== document.body || !canTakeFocus(origin)) return false
    origin.focus({ preventScroll: true })
    return true
}

function canTakeFocus(element: Element | null): element is HTMLElement {
    return element instanceof HTMLElement && element.isConnected && element !== document.body
}
