import { MonitorPlay } from "lucide-react"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import { ContextMenuItem } from "@/ui/overlays/context-menu"
import { EpisodeCard } from "./episode-card"
import { getEpisodeCardValues } from "./episode-card-values"
import { LongEpisodeCarousel } from "./episode-carousel"
import { getEpisodeKey } from "./episode-key"

interface EntryEpisodeCarouselProps {
    entry: AnimeEntry
    /** Passed to plugins to identify the view that contains the cards. */
    contextType: string
    episodes: AnimeEntryEpisode[]
    watchHistory: ContinuityWatchHistory | null | undefined
    hasDiscrepancy?: boolean
    onPlay: (episode: AnimeEntryEpisode) => void
    onPlayExternally?: (episode: AnimeEntryEpisode) => void
}

export function EntryEpisodeCarousel({
    entry: { mediaId, media, listData },
    contextType,
    episodes,
    watchHistory,
    hasDiscrepancy = false,
    onPlay,
    onPlayExternally,
}: EntryEpisodeCarouselProps) {
    return (
        <LongEpisodeCarousel aria-label="Episodes" data-episode-carousel>
            {episodes.map((episode) => {
                // Plugins may send episodes without their anime.
                const { anime, ...values } = getEpisodeCardValues(
                    { ...episode, baseAnime: episode.baseAnime ?? media },
                    watchHistory,
                )
                return (
                    <EpisodeCard
                        key={getEpisodeKey(episode)}
                        {...values}
                        hasDiscrepancy={hasDiscrepancy}
                        contextType={contextType}
                        watchedProgress={listData?.progress ?? 0}
                        anime={{ ...anime, id: mediaId }}
                        onClick={() => onPlay(episode)}
                        additionalContextMenuItems={
                            onPlayExternally && (
                                <ContextMenuItem onSelect={() => onPlayExternally(episode)}>
                                    <MonitorPlay aria-hidden="true" /> Play externally
                                </ContextMenuItem>
                            )
                        }
                    />
                )
            })}
        </LongEpisodeCarousel>
    )
}
