/*
 * Shows a heading and a single episode card, filled from the episode's media and metadata, while
 * the library entry supplies only the user's progress. It holds no state and is visible only from
 * the `xl` breakpoint up.
 */
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { EpisodeCard } from "@/entry/episodes/episode-card"

interface StreamEpisodeProps {
    episode: AnimeEntryEpisode
    entry: AnimeEntry
}

/** The episode for which the user selects a torrent to stream. */
export function StreamEpisode({ episode, entry }: StreamEpisodeProps) {
    // Either part may be missing, hence the optional reads below. The card's picture falls back
    // from the episode's image to the banner and then to the cover; `||` also skips empty strings.
    const { baseAnime, episodeMetadata } = episode
    // Stands in as the top title if the episode has no title of its own.
    const title = baseAnime?.title?.userPreferred
    return (
        <div data-torrent-search-container-stream-episode className="hidden space-y-4 xl:block">
            <h3 className="font-semibold text-lg">Select a torrent to stream</h3>
            <EpisodeCard
                image={episodeMetadata?.image || baseAnime?.bannerImage || baseAnime?.coverImage?.extraLarge}
                topTitle={episode.episodeTitle || title}
                title={episode.displayTitle}
                progressTotal={baseAnime?.episodes}
                progressNumber={episode.progressNumber}
                episodeNumber={episode.episodeNumber}
                length={episodeMetadata?.length}
                watchedProgress={entry.listData?.progress}
                actionIcon={null}
                episode={episode}
                anime={{ id: baseAnime?.id, image: baseAnime?.coverImage?.large, title }}
            />
        </div>
    )
}
