/*
 * Shows the current anime's details with a row of dots for switching episodes. Picking a dot
 * writes its index to a shared atom, and the transition flag comes back through another, so this
 * component never changes the episode itself.
 */
import { useAtomValue, useSetAtom } from "jotai"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { SpotlightDetails } from "@/entry/spotlight/spotlight-details"
import { SpotlightDots } from "@/entry/spotlight/spotlight-dots"
import { continueWatchingHeaderGoToAtom, continueWatchingHeaderTransitionAtom } from "./continue-watching-header-state"

/**
 * With 120 episodes, the dots get a count of 99, which covers the indexes 0 to 98.
 */
const MAX_DOTS = 99

export interface ContinueWatchingHeaderDetailsProps {
    /**
     * Must be the same object as in `episodes`, because `indexOf` compares by reference and gives
     * -1 for a copy.
     */
    episode: AnimeEntryEpisode
    episodes: AnimeEntryEpisode[]
    onHoverChange: (isHovered: boolean) => void
}

/** The anime's details on the left side of the header. */
export function ContinueWatchingHeaderDetails({
    episode,
    episodes,
    onHoverChange,
}: ContinueWatchingHeaderDetailsProps) {
    const isTransitioning = useAtomValue(continueWatchingHeaderTransitionAtom)
    const goTo = useSetAtom(continueWatchingHeaderGoToAtom)

    const { baseAnime } = episode
    // Without an anime the dots disappear too. The check comes after the hooks, so that their
    // order never changes.
    if (!baseAnime) return null
    return (
        <SpotlightDetails type="anime" media={baseAnime} isLeaving={isTransitioning} onHoverChange={onHoverChange}>
            <SpotlightDots
                count={Math.min(episodes.length, MAX_DOTS)}
                currentIndex={episodes.indexOf(episode)}
                unit="episode"
                onIndexChange={goTo}
                className="mt-6"
            />
        </SpotlightDetails>
    )
}
