import { type RefObject, useEffect, useRef } from "react"
import { useWindowWidth } from "@/core/browser/window-width"

/** Pixels; up to there the list lies below the player, or hardly beside it, and the page stays where it is. */
const WIDE_WINDOW = 1536
const MARGIN = 20
const DELAY = 100
/** The window comes to rest first. */
const LIST_DELAY = 300

interface CurrentEpisode {
    episodes: unknown
    currentEpisodeNumber: number | null
    isLoading: boolean
    isTheaterMode: boolean
}

/** Brings the episode that plays into view in its list, and the page to a list beside the player. */
export function useScrollToCurrentEpisode(
    list: RefObject<HTMLElement | null>,
    { episodes, currentEpisodeNumber, isLoading, isTheaterMode }: CurrentEpisode,
): void {
    const isWide = useWindowWidth() > WIDE_WINDOW
    const isEnabled = !isLoading && !(isWide && isTheaterMode)
    const broughtNumber = useRef<number>(undefined)

    // biome-ignore lint/correctness/useExhaustiveDependencies: other episodes move the current one
    useEffect(() => {
        if (!isEnabled) broughtNumber.current = undefined
        if (!isEnabled || currentEpisodeNumber === null) return
        let timer = setTimeout(() => {
            const viewport = list.current
            if (!viewport) return
            // Who chooses another source above the player goes on seeing the choice.
            if (isWide && broughtNumber.current !== currentEpisodeNumber) {
                scrollBelow(window, viewport.getBoundingClientRect().top + window.scrollY)
            }
            broughtNumber.current = currentEpisodeNumber
            timer = setTimeout(() => {
                const episode = document.getElementById(`episode-${currentEpisodeNumber}`)
                if (!episode) return
                const distance = episode.getBoundingClientRect().top - viewport.getBoundingClientRect().top
                scrollBelow(viewport, viewport.scrollTop + distance)
            }, LIST_DELAY)
        }, DELAY)
        return () => clearTimeout(timer)
    }, [list, episodes, currentEpisodeNumber, isEnabled, isWide])
}

function scrollBelow(scrolled: Window | HTMLElement, top: number): void {
    scrolled.scrollTo({ top: top - MARGIN, behavior: "smooth" })
}
