import { MonitorPlay } from "lucide-react"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import { EpisodeCard } from "@/entry/episodes/episode-card"
import { getEpisodeCardValues } from "@/entry/episodes/episode-card-values"
import { LongEpisodeCarousel } from "@/entry/episodes/episode-carousel"
import { getEpisodeKey } from "@/entry/episodes/episode-key"
import { ContextMenuItem } from "@/ui/overlays/context-menu"

interface LibraryEpisodeCarouselProps {
    entry: AnimeEntry
    episodes: AnimeEntryEpisode[]
    watchHistory: ContinuityWatchHistory | null | undefined
    onPlay: (episode: AnimeEntryEpisode) => void
    onPlayExternally?: (episode: AnimeEntryEpisode) => void
}

/** The episodes to go on with. */
export function LibraryEpisodeCarousel({
    entry: { mediaId, listData },
    episodes,
    watchHistory,
    onPlay,
    onPlayExternally,
}: LibraryEpisodeCarouselProps) {
    return (
        <LongEpisodeCarousel data-episode-carousel>
            {episodes.map((episode) => {
                const { anime, ...values } = getEpisodeCardValues(episode, watchHistory)
                return (
                    <EpisodeCard
                        key={getEpisodeKey(episode)}
                        {...values}
                        hasDiscrepancy={false}
                        contextType="library"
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
