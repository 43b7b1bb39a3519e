import { useEffect } from "react"

/** The panel that opens with the film settles its own focus first. */
const FOCUS_DELAY = 100

/** Gives the film the focus, so that the player hears the keys and what was pressed to open it doesn't. */
export function useFocusOnOpen(
    film: HTMLElement | null,
    isActive: boolean,
    playbackId: string | null | undefined,
): void {
    useEffect(() => {
        if (!film || !isActive || !playbackId) return
        const timer = setTimeout(() => film.focus({ preventScroll: true }), FOCUS_DELAY)
        return () => clearTimeout(timer)
    }, [film, isActive, playbackId])
}
