import { useEffect } from "react"
import { RemoveScrollBar } from "react-remove-scroll-bar"

const MARKER = "data-scroll-locked"

/** The page behind a player that covers the window doesn't scroll. */
export function PageScrollLock() {
    useEffect(() => {
        // A dialog that closed while the player opened takes its marker along.
        const timer = setTimeout(() => {
            if (!document.body.hasAttribute(MARKER)) document.body.setAttribute(MARKER, "1")
        }, 1000)
        return () => clearTimeout(timer)
    }, [])
    return <RemoveScrollBar />
}
