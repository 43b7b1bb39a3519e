import { useEffect } from "react"
import { RemoveScrollBar } from "react-remove-scroll-bar"

const MARKER = "data-scroll-locked"

/** Prevents the page behind a full-size player from scrolling. */
export function PageScrollLock() {
    useEffect(() => {
        // A dialog that closed while the player opened may have removed the attribute that locks scrolling.
        const timer = setTimeout(() => {
            if (!document.body.hasAttribute(MARKER)) document.body.setAttribute(MARKER, "1")
        }, 1000)
        return () => clearTimeout(timer)
    }, [])
    return <RemoveScrollBar />
}
