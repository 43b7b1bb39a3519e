import { useLayoutEffect, useRef } from "react"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import type { Point, Size } from "../../logic/mini-player-placement"

export type Box = Point & Size

/** The element grows and shrinks out of the box that it had in the other mode. */
export function useModeChangeAnimation(element: HTMLElement | null, isMiniPlayer: boolean, box: Box): void {
    const last = useRef({ isMiniPlayer, box })

    useLayoutEffect(() => {
        const { isMiniPlayer: wasMiniPlayer, box: from } = last.current
        last.current = { isMiniPlayer, box }
        if (!element || wasMiniPlayer === isMiniPlayer || box.width === 0 || box.height === 0) return
        // The whole page is being animated, the player with it.
        if (document.documentElement.hasAttribute("data-vc-miniplayer-view-transition") || prefersReducedMotion())
            return

        const start = `translate(${from.x - box.x}px, ${from.y - box.y}px) scale(${from.width / box.width}, ${from.height / box.height})`
        element.animate(
            [
                { transform: start, transformOrigin: "top left" },
                { transform: "none", transformOrigin: "top left" },
            ],
            { duration: 300, easing: "cubic-bezier(0.4, 0, 0.2, 1)" },
        )
    })
}
