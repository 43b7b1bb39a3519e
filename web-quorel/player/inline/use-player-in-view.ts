import { type RefObject, use, useEffect, useRef } from "react"
import { ContentSwapContext } from "@/ui/layout/content-swap"

/**
 * Delay in ms before the page scrolls to the player. By then, a newly opened page has scrolled to its top, but
 * `useScrollToCurrentEpisode` hasn't scrolled it yet.
 */
const DELAY = 50

/**
 * Scrolls to the player unless it's already visible. Runs when an episode is requested from outside the page, and after
 * the user has switched to the view that contains the player.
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
