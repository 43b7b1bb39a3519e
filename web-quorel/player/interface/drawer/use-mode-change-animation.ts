import { useLayoutEffect, useRef } from "react"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import type { Point, Size } from "../../logic/mini-player-placement"

export type Box = Point & Size

/** Animates the element from its previous box when it switches between full size and mini-player. */
export function useModeChangeAnimation(element: HTMLElement | null, isMiniPlayer: boolean, box: Box): void {
    const last = useRef({ isMiniPlayer, box })

    useLayoutEffect(() => {
        const { isMiniPlayer: wasMiniPlayer, box: from } = last.current
        last.current = { isMiniPlayer, box }
        if (!element || wasMiniPlayer === isMiniPlayer || box.width === 0 || box.height === 0) return
        // If the attribute is set, a view transition already animates the player.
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
