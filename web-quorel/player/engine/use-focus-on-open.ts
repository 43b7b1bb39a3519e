import { useEffect } from "react"

/** The panel that opens with the film settles its own focus first. */
const FOCUS_DELAY = 100

/**
 * Gives the film the focus, so that the player hears the keys and what was pressed to open it doesn't. Who has gone on to
 * something else in the page meanwhile, such as a list of sources, keeps it there.
 */
export function useFocusOnOpen(
    film: HTMLElement | null,
    isActive: boolean,
    playbackId: string | null | undefined,
): void {
    useEffect(() => {
        if (!film || !isActive || !playbackId) return
        const panel = film.closest("[role=dialog]")
        const pressed = document.activeElement
        const timer = setTimeout(() => {
            const focused = document.activeElement
            const hasMovedOn = focused !== pressed && focused !== document.body && !panel?.contains(focused)
            if (!hasMovedOn) film.focus({ preventScroll: true })
        }, FOCUS_DELAY)
        return () => clearTimeout(timer)
    }, [film, isActive, playbackId])
}
