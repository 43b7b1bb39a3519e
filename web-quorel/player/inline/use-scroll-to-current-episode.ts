import { type RefObject, useEffect, useRef } from "react"
import { useWindowWidth } from "@/core/browser/window-width"

/** Window width in pixels. The page scrolls to the list only in wider windows, where the list is next to the player. */
const WIDE_WINDOW = 1536
const MARGIN = 20
const DELAY = 100
/** Delay in ms before the list scrolls, so that the page can finish scrolling first. */
const LIST_DELAY = 300

interface CurrentEpisode {
    episodes: unknown
    currentEpisodeNumber: number | null
    isLoading: boolean
    isTheaterMode: boolean
}

/** Scrolls the list to the current episode. If the list is next to the player, also scrolls the page to the list. */
export function useScrollToCurrentEpisode(
    list: RefObject<HTMLElement | null>,
    { episodes, currentEpisodeNumber, isLoading, isTheaterMode }: CurrentEpisode,
): void {
    const isWide = useWindowWidth() > WIDE_WINDOW
    const isEnabled = !isLoading && !(isWide && isTheaterMode)
    const broughtNumber = useRef<number>(undefined)

    // biome-ignore lint/correctness/useExhaustiveDependencies: other episodes may move the current one in the list
    useEffect(() => {
        if (!isEnabled) broughtNumber.current = undefined
        if (!isEnabled || currentEpisodeNumber === null) return
        let timer = setTimeout(() => {
            const viewport = list.current
            if (!viewport) return
            // Scroll the page only once per episode. Otherwise the page would also scroll when the user selects another
            // source above the player.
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
