import { type RefObject, useEffect } from "react"

/**
 * Lets the user focus the panel while a dialog is open. Stops focus events before they reach the document, where the
 * dialog would react and take the focus back.
 */
export function useFocusBesideDialogs(panel: RefObject<HTMLElement | null>): void {
    useEffect(() => {
        const root = document.documentElement
        const keepFocus = (event: FocusEvent) => {
            const focused = event.type === "focusin" ? event.target : event.relatedTarget
            if (focused instanceof Node && panel.current?.contains(focused)) event.stopPropagation()
        }
        root.addEventListener("focusin", keepFocus)
        root.addEventListener("focusout", keepFocus)
        return () => {
            root.removeEventListener("focusin", keepFocus)
            root.removeEventListener("focusout", keepFocus)
        }
    }, [panel])
}
