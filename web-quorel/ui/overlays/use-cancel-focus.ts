import { useRef } from "react"

/**
 * For questions before something is deleted: they start on the button that ends them. The key that has asked may still
 * be held down, and must not answer too.
 */
export function useCancelFocus() {
    const cancelButton = useRef<HTMLButtonElement>(null)

    function focusCancel(event: Event): void {
        event.preventDefault()
        cancelButton.current?.focus()
    }
    return { cancelButton, focusCancel }
}
