import { getEpisodeMinutesLeft, getEpisodePercentWatched } from "@/core/api/continuity"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type { EpisodeCardProps } from "@/entry/episodes/episode-card"

/** Returns the default props of an episode's card, which the caller may override. */
export function getEpisodeCardValues(
    episode: AnimeEntryEpisode,
    watchHistory?: ContinuityWatchHistory | null,
): EpisodeCardProps {
    const { baseAnime, episodeMetadata, episodeNumber, progressNumber } = episode
    const { bannerImage, coverImage, episodes } = baseAnime ?? {}
    const mediaId = baseAnime?.id ?? 0
    const numberInHistory = getWatchHistoryNumber(episode)
    const seriesTitle = baseAnime?.title?.userPreferred
    return {
        episode,
        image: episodeMetadata?.image || bannerImage || coverImage?.extraLarge,
        topTitle: episode.episodeTitle || seriesTitle,
        spoilerSafeTopTitle: seriesTitle,
        title: episode.displayTitle,
        progressTotal: episodes,
        progressNumber,
        episodeNumber,
        hasDiscrepancy: episodeNumber !== progressNumber,
        length: episodeMetadata?.length,
        percentageComplete: getEpisodePercentWatched(watchHistory, mediaId, numberInHistory),
        minutesRemaining: getEpisodeMinutesLeft(watchHistory, mediaId, numberInHistory),
        anime: { id: mediaId, image: coverImage?.medium, title: seriesTitle },
    }
}

/**
 * Returns the number under which the watch history stores the episode. Undefined for specials: their progress number is
 * 0, so all specials would share one playback position.
 */
export function getWatchHistoryNumber({ type, progressNumber, episodeNumber }: AnimeEntryEpisode) {
    return progressNumber || (type === "special" ? undefined : episodeNumber)
}
