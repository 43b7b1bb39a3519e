import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"

/** What was pressed, or closes, settles its own focus first. */
const FOCUS_DELAY = 100

const layerOf = (element: Element | null) => element?.closest("[role=dialog]") ?? null

/**
 * Gives the film the focus, so that the player hears the keys and what was pressed to open it doesn't. In a page, who has
 * gone on to something else meanwhile keeps it there, such as at a list of sources. A film that covers the page leaves it
 * only to what lies above, and gets it when that closes. The next film in a corner of the window disturbs nobody.
 */
export function useFocusOnOpen(
    film: HTMLElement | null,
    isActive: boolean,
    playbackId: string | null | undefined,
): void {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    useEffect(() => {
        if (!film || !isActive || isMiniPlayer || !playbackId) return
        const panel = layerOf(film)
        const pressed = document.activeElement
        let timer: ReturnType<typeof setTimeout>
        const takeFocusIf = (isFree: (focused: Element | null) => boolean) => {
            clearTimeout(timer)
            timer = setTimeout(() => isFree(document.activeElement) && film.focus({ preventScroll: true }), FOCUS_DELAY)
        }
        // What is modal hides all that lies below it from screen readers.
        const isCovered = () => film.closest("[aria-hidden=true]") !== null

        if (panel) takeFocusIf((focused) => !isCovered() && [panel, null].includes(layerOf(focused)))
        else takeFocusIf((focused) => [pressed, document.body].includes(focused))

        // Not from the film's own control, at which the dialog was opened.
        const uncovering = new MutationObserver(() =>
            takeFocusIf((focused) => !isCovered() && (focused === panel || layerOf(focused) === null)),
        )
        if (panel?.parentElement) uncovering.observe(panel.parentElement, { attributeFilter: ["aria-hidden"] })
        return () => {
            clearTimeout(timer)
            uncovering.disconnect()
        }
    }, [film, isActive, isMiniPlayer, playbackId])
}
