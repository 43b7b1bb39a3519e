import { useRef } from "react"

/**
 * A dialog starts on this button, whatever comes before it. Before something is deleted, that is the one that ends the
 * question: the key that has asked may still be held down, and must not answer too.
 */
export function useInitialFocus() {
    const initialButton = useRef<HTMLButtonElement>(null)

    function focusInitial(event: Event): void {
        event.preventDefault()
        // A long question still begins at its top.
        initialButton.current?.focus({ preventScroll: true })
    }
    return { initialButton, focusInitial }
}
