import { type RefObject, useEffect } from "react"

/** An open dialog listens on the document, and takes back the focus that leaves it. In this panel, it may stay. */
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
