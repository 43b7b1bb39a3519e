import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { EpisodeGridItemProps } from "@/entry/episodes/episode-grid-item"

/** Returns the props of a grid item that come directly from the episode's record. */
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
