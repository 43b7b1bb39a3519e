import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"

/** Delay in ms before the video is focused. Otherwise, a closing dialog or menu could take the focus back. */
const FOCUS_DELAY = 100

const layerOf = (element: Element | null) => element?.closest("[role=dialog]") ?? null

/**
 * Focuses the video when it opens, so that key presses reach the player instead of the button that opened the player.
 *
 * A video inside a page doesn't take the focus from an element that the user has focused since, such as a list of
 * sources. A video in a drawer over the page doesn't take the focus from other dialogs. The mini-player never takes the
 * focus.
 */
export function useFocusOnOpen(
    video: HTMLElement | null,
    isActive: boolean,
    playbackId: string | null | undefined,
): void {
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    useEffect(() => {
        if (!video || !isActive || isMiniPlayer || !playbackId) return
        const panel = layerOf(video)
        const pressed = document.activeElement
        let timer: ReturnType<typeof setTimeout>
        const takeFocusIf = (isFree: (focused: Element | null) => boolean) => {
            clearTimeout(timer)
            timer = setTimeout(
                () => isFree(document.activeElement) && video.focus({ preventScroll: true }),
                FOCUS_DELAY,
            )
        }
        // While a modal dialog is open, the rest of the page has `aria-hidden`.
        const isCovered = () => video.closest("[aria-hidden=true]") !== null

        if (panel) takeFocusIf((focused) => !isCovered() && [panel, null].includes(layerOf(focused)))
        else takeFocusIf((focused) => [pressed, document.body].includes(focused))

        // Take the focus when a modal dialog closes, unless the dialog has returned the focus to one of the player's
        // controls.
        const uncovering = new MutationObserver(() =>
            takeFocusIf((focused) => !isCovered() && (focused === panel || layerOf(focused) === null)),
        )
        if (panel?.parentElement) uncovering.observe(panel.parentElement, { attributeFilter: ["aria-hidden"] })
        return () => {
            clearTimeout(timer)
            uncovering.disconnect()
        }
    }, [video, isActive, isMiniPlayer, playbackId])
}
