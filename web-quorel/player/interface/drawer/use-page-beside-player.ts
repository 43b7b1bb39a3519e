/*
 * Keeps the page clickable while a non-modal player is open, and cleans up a leftover "none" one
 * second after the player has closed. Both effects work on the inline `pointer-events` style of
 * the body.
 */
import { useEffect } from "react"

const CHECK_DELAY = 1000

/** Dialogs switch the page's pointer off: while a player lies over a page that can be used, it stays on. */
export function usePageBesidePlayer(isOpen: boolean, isModal: boolean): void {
    useEffect(() => {
        if (!isOpen || isModal) return
        const { style } = document.body
        // A "none" isn't remembered, because restoring it later would disable the page.
        const before = style.pointerEvents === "none" ? "" : style.pointerEvents
        const switchOn = () => {
            // Writing only on a difference keeps the observer from triggering itself without end.
            if (style.pointerEvents !== "auto") style.pointerEvents = "auto"
        }
        switchOn()
        const frame = requestAnimationFrame(switchOn)
        const watcher = new MutationObserver(switchOn)
        watcher.observe(document.body, { attributeFilter: ["style"] })
        return () => {
            cancelAnimationFrame(frame)
            watcher.disconnect()
            if (style.pointerEvents === "auto") style.pointerEvents = before
        }
    }, [isOpen, isModal])

    useEffect(() => {
        if (isOpen) return
        const timer = setTimeout(() => {
            const isSomethingOpen = document.querySelector("[role=dialog], [data-state=open]")
            if (document.body.style.pointerEvents === "none" && !isSomethingOpen) document.body.style.pointerEvents = ""
        }, CHECK_DELAY)
        return () => clearTimeout(timer)
    }, [isOpen])
}
