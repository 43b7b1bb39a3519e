import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { type RefObject, useEffect, useRef } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { cn } from "@/ui/foundation/class-names"
import { useReducedMotion } from "@/ui/foundation/reduced-motion"
import { ContinueWatchingHeaderBanner } from "./continue-watching-header-banner"
import { ContinueWatchingHeaderDetails } from "./continue-watching-header-details"
import { ContinueWatchingHeaderEpisode } from "./continue-watching-header-episode"
import {
    continueWatchingHeaderGoToAtom,
    continueWatchingHeaderHoverAtom,
    continueWatchingHeaderIndexAtom,
    continueWatchingHeaderTransitionAtom,
} from "./continue-watching-header-state"

const ADVANCE_INTERVAL = 8000

/** Shows the episodes to continue with, one at a time, over a banner. */
export function ContinueWatchingHeader({ episodes, className }: { episodes: AnimeEntryEpisode[]; className?: string }) {
    const { mediaPageBannerType } = useThemeSettings()
    const sizeClass = useSizeClass()
    const isTransitioning = useAtomValue(continueWatchingHeaderTransitionAtom)
    const [isHovered, setHovered] = useAtom(continueWatchingHeaderHoverAtom)
    const chosenIndex = useAtomValue(continueWatchingHeaderIndexAtom)
    // The list may have become shorter since this index was chosen.
    const index = chosenIndex < episodes.length ? chosenIndex : 0
    const panels = useRef<HTMLDivElement>(null)
    useAdvance(index, episodes.length, isHovered, panels)

    const episode = episodes[index]
    if (!episode) return null

    return (
        // Clip the panels while they slide in. Otherwise they would widen the page. Don't clip them in an element
        // without a height, because Safari wouldn't draw them.
        <div data-continue-watching-header className={cn("overflow-x-clip", sizeClass, className)}>
            <ContinueWatchingHeaderBanner
                episode={episode}
                isTransitioning={isTransitioning}
                shouldBlurBanner={mediaPageBannerType === "blur-when-unavailable" && !episode.baseAnime?.bannerImage}
            />
            <div ref={panels} className="relative z-5 hidden lg:block">
                <ContinueWatchingHeaderDetails episode={episode} episodes={episodes} onHoverChange={setHovered} />
                <ContinueWatchingHeaderEpisode
                    key={getEpisodeKey(episode)}
                    episode={episode}
                    isTransitioning={isTransitioning}
                />
            </div>
        </div>
    )
}

/** Placeholder with the header's height while the episodes load. */
export function ContinueWatchingHeaderPlaceholder() {
    return <div className={useSizeClass()} />
}

function useSizeClass(): string {
    const { hideTopNavbar, mediaPageBannerSize } = useThemeSettings()
    const isSmall = mediaPageBannerSize === "small"
    return cn(
        // Move the header up into the page's top padding.
        isSmall ? "lg:-mt-4" : "lg:-mt-8",
        isSmall === hideTopNavbar ? "lg:h-112" : isSmall ? "lg:h-104" : "lg:h-128",
    )
}

/** Advances to the next episode after an interval, which restarts when the episode changes or the pointer leaves. */
function useAdvance(index: number, episodeCount: number, isHeld: boolean, panels: RefObject<HTMLElement | null>): void {
    const goTo = useSetAtom(continueWatchingHeaderGoToAtom)
    const prefersStill = useReducedMotion()

    useEffect(() => {
        if (episodeCount < 2 || isHeld || prefersStill) return
        const timer = setInterval(() => {
            // Don't advance while a panel has keyboard focus, because replacing the panel would lose the focus.
            if (!panels.current?.querySelector(":focus-visible")) goTo((index + 1) % episodeCount)
        }, ADVANCE_INTERVAL)
        return () => clearInterval(timer)
    }, [index, episodeCount, isHeld, prefersStill, goTo, panels])
}
