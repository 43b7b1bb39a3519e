import { type RefObject, useEffect } from "react"

/** After the page has gone to its top, and before it may go to the list beside the player. */
const DELAY = 50

/** Brings the player into view for an episode that the user hasn't chosen on its page: it may lie far below the top. */
export function usePlayerInView(player: RefObject<HTMLElement | null>, requestedEpisode: number | null): void {
    useEffect(() => {
        if (requestedEpisode === null) return
        const timer = setTimeout(() => {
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
