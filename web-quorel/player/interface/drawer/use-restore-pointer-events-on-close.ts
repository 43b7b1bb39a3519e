import { useEffect } from "react"

const CHECK_DELAY = 1000

/** Restores the page's pointer events after the player has closed. A dialog or menu may have left them disabled. */
export function useRestorePointerEventsOnClose(isOpen: boolean): void {
    useEffect(() => {
        if (isOpen) return
        const timer = setTimeout(() => {
            const isSomethingOpen = document.querySelector("[role=dialog], [data-state=open]")
            if (document.body.style.pointerEvents === "none" && !isSomethingOpen) document.body.style.pointerEvents = ""
        }, CHECK_DELAY)
        return () => clearTimeout(timer)
    }, [isOpen])
}
