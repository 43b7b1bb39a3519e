import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { videoCoreContainerElementAtom } from "@/core/state/video-core-ui"
import { isKeyboardAtControlsAtom } from "../../state/controls-in-view"
import { playerTransportAtom } from "../../state/player-transport"

/**
 * Keeps the controls visible while one of them has the keyboard focus. Clicking a control focuses the player, not the
 * control, so that the player's shortcuts work.
 */
export function useControlFocus(): void {
    const player = useStore()
    const container = useAtomValue(videoCoreContainerElementAtom)

    useEffect(() => {
        if (!container) return
        const end = new AbortController()
        const { signal } = end
        const panel = container.closest("[role=dialog]")
        // Ignore controls in dialogs over the video, because dialogs manage their own focus.
        const isControl = (target: EventTarget | null) =>
            target instanceof Element &&
            target.closest("button, a, [role=slider]") !== null &&
            target.closest("[role=dialog]") === panel

        const keepFocus = (event: MouseEvent) => {
            if (!isControl(event.target)) return
            event.preventDefault()
            player.get(playerTransportAtom)?.focus()
        }
        const follow = ({ target }: FocusEvent) => player.set(isKeyboardAtControlsAtom, isControl(target))
        // Check where the focus moves to. Otherwise the controls would hide while the focus moves from one control to
        // another, and some hidden controls can't be focused.
        const leave = ({ relatedTarget }: FocusEvent) => player.set(isKeyboardAtControlsAtom, isControl(relatedTarget))
        container.addEventListener("mousedown", keepFocus, { signal })
        container.addEventListener("focusin", follow, { signal })
        container.addEventListener("focusout", leave, { signal })
        return () => {
            end.abort()
            player.set(isKeyboardAtControlsAtom, false)
        }
    }, [player, container])
}
