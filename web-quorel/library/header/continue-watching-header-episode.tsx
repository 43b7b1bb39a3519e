/*
 * Shows the current episode as a card that starts playback when clicked. The card's values combine
 * the episode with the watch history, and the theme settings decide its position and whether
 * spoilers are hidden. During a transition the card fades out but stays mounted, then animates in
 * again.
 */
import { useGetContinuityWatchHistory } from "@/core/api/continuity"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { EpisodeCard } from "@/entry/episodes/episode-card"
import { getEpisodeCardValues } from "@/entry/episodes/episode-card-values"
import { hidesNextEpisodeSpoilers } from "@/entry/episodes/spoiler-hiding"
import { PANEL_SPRING } from "@/entry/spotlight/panel-spring"
import { usePlayNextEpisode } from "@/playback/start/use-play-next-episode"
import { cn } from "@/ui/foundation/class-names"

export interface ContinueWatchingHeaderEpisodeProps {
    episode: AnimeEntryEpisode
    /**
     * While true, the card also ignores the pointer, so a click can't start an episode that is
     * just being replaced. The sideways movement is left out for users who prefer reduced motion,
     * but the fade remains.
     */
    isTransitioning: boolean
}

/** The episode card on the right side of the header. */
export function ContinueWatchingHeaderEpisode({ episode, isTransitioning }: ContinueWatchingHeaderEpisodeProps) {
    const theme = useThemeSettings()
    // Uses the history that is already cached instead of fetching it again on each mount.
    const { data: watchHistory } = useGetContinuityWatchHistory({ refetchOnMount: false })
    // Takes the anime's ID, not the episode, so the hook determines which episode to play.
    const playNextEpisode = usePlayNextEpisode()
    return (
        <div
            className={cn(
                "absolute right-gutter w-[300px] transition-[opacity,translate] duration-300 xl:w-[400px] 2xl:w-[500px]",
                theme.mediaPageBannerSize === "small" ? "top-4" : "top-12",
                isTransitioning
                    ? "pointer-events-none opacity-0 motion-safe:translate-x-5"
                    : "fade-in motion-safe:slide-in-from-right-10 animate-in",
            )}
            style={PANEL_SPRING}
        >
            <EpisodeCard
                {...getEpisodeCardValues(episode, watchHistory)}
                spoilerMode="replace"
                spoilerActive={hidesNextEpisodeSpoilers(theme)}
                forceSingleContainer
                onClick={() => playNextEpisode(episode.baseAnime?.id)}
            />
        </div>
    )
}
