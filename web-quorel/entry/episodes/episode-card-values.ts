import { getEpisodeMinutesLeft, getEpisodePercentWatched } from "@/core/api/continuity"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type { EpisodeCardProps } from "@/entry/episodes/episode-card"

/** What an episode's card shows of it; a screen lays its own values over these. */
export function getEpisodeCardValues(
    episode: AnimeEntryEpisode,
    watchHistory?: ContinuityWatchHistory | null,
): EpisodeCardProps {
    const { baseAnime, episodeMetadata, episodeNumber, progressNumber } = episode
    const { bannerImage, coverImage, episodes } = baseAnime ?? {}
    const mediaId = baseAnime?.id ?? 0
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
        percentageComplete: getEpisodePercentWatched(watchHistory, mediaId, episodeNumber),
        minutesRemaining: getEpisodeMinutesLeft(watchHistory, mediaId, episodeNumber),
        anime: { id: mediaId, image: coverImage?.medium, title: seriesTitle },
    }
}
