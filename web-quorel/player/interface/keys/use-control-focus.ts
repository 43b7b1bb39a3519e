import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { videoCoreContainerElementAtom } from "@/core/state/video-core-ui"
import { isKeyboardAtControlsAtom } from "../../state/controls-in-view"
import { playerTransportAtom } from "../../state/player-transport"

/** Only Tab gives a control the focus, and keeps the controls in view. After a click, the film hears the keys. */
export function useControlFocus(): void {
    const player = useStore()
    const container = useAtomValue(videoCoreContainerElementAtom)

    useEffect(() => {
        if (!container) return
        const end = new AbortController()
        const { signal } = end
        const panel = container.closest("[role=dialog]")
        // What is open over the film has its own focus.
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
        // Between two controls they would be out of view for a moment, and the next one couldn't take the focus.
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
