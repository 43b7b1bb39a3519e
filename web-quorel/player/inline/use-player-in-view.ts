import { type RefObject, use, useEffect, useRef } from "react"
import { ContentSwapContext } from "@/ui/layout/content-swap"

/** After the page has gone to its top, and before it may go to the list beside the player. */
const DELAY = 50

/**
 * Brings the player into view for an episode that the user hasn't chosen on its page, and when the user has just chosen
 * the view with the player: it may lie far below the top.
 */
export function usePlayerInView(player: RefObject<HTMLElement | null>, requestedEpisode: number | null): void {
    const isViewChosen = useRef(use(ContentSwapContext)?.hasSwapped.current)
    useEffect(() => {
        if (requestedEpisode === null && !isViewChosen.current) return
        const timer = setTimeout(() => {
            isViewChosen.current = false
            if (player.current && !isInView(player.current)) {
                player.current.scrollIntoView({ block: "center", behavior: "smooth" })
            }
        }, DELAY)
        return () => clearTimeout(timer)
    }, [player, requestedEpisode])
}

function isInView(element: HTMLElement): boolean {
    const { top, bottom } = element.getBoundingClientRect()
    return top >= 0 && bottom <= window.innerHeight
}
