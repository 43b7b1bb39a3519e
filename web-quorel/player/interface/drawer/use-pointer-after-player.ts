import { useEffect } from "react"

const CHECK_DELAY = 1000

/** What was open beside the player may have left the page's pointer switched off. */
export function usePointerAfterPlayer(isOpen: boolean): void {
    useEffect(() => {
        if (isOpen) return
        const timer = setTimeout(() => {
            const isSomethingOpen = document.querySelector("[role=dialog], [data-state=open]")
            if (document.body.style.pointerEvents === "none" && !isSomethingOpen) document.body.style.pointerEvents = ""
        }, CHECK_DELAY)
        return () => clearTimeout(timer)
    }, [isOpen])
}
