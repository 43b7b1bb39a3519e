import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { EpisodeGridItemProps } from "@/entry/episodes/episode-grid-item"

/** Returns the grid item props that depend only on the episode, not on its source. */
export function getEpisodeGridItemValues(episode: AnimeEntryEpisode) {
    const { image, summary, overview } = episode.episodeMetadata ?? {}
    return {
        image,
        isInvalid: episode.isInvalid,
        title: episode.displayTitle,
        episodeTitle: episode.episodeTitle,
        episodeNumber: episode.episodeNumber,
        progressNumber: episode.progressNumber,
        description: summary || overview,
    } satisfies Partial<EpisodeGridItemProps>
}
