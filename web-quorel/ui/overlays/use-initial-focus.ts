import { useRef } from "react"

/**
 * Returns a ref for the button that gets the focus when a dialog opens, and a handler for the dialog's
 * `onOpenAutoFocus`. If the dialog confirms a deletion, pass the ref to the cancel button, because the key that opened
 * the dialog may still be pressed.
 */
export function useInitialFocus() {
    const initialButton = useRef<HTMLButtonElement>(null)

    function focusInitial(event: Event): void {
        event.preventDefault()
        // Don't scroll, so that a long dialog still starts at its top.
        initialButton.current?.focus({ preventScroll: true })
    }
    return { initialButton, focusInitial }
}
