import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"

/** The panel that opens with the film settles its own focus first. */
const FOCUS_DELAY = 100

/**
 * Gives the film the focus, so that the player hears the keys and what was pressed to open it doesn't. Who has gone on to
 * something else meanwhile keeps it there, such as at a list of sources, unless the player's panel covers that. The next
 * film in a corner of the window disturbs nobody.
 */
export function useFocusOnOpen(
    film: HTMLElement | null,
    isActive: boolean,
    playbackId: string | null | undefined,
): void {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    useEffect(() => {
        if (!film || !isActive || isMiniPlayer || !playbackId) return
        const panel = film.closest("[role=dialog]")
        const pressed = document.activeElement
        const timer = setTimeout(() => {
            const focused = document.activeElement
            const hasMovedOn = focused !== pressed && focused !== document.body
            const isCovered = panel !== null && [panel, null].includes(focused?.closest("[role=dialog]") ?? null)
            if (!hasMovedOn || isCovered) film.focus({ preventScroll: true })
        }, FOCUS_DELAY)
        return () => clearTimeout(timer)
    }, [film, isActive, isMiniPlayer, playbackId])
}
