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
    const numberInHistory = getNumberInHistory(episode)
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

/** The one that a player resumes the episode by. All specials have 0, which would tell of each what was seen of one. */
export function getNumberInHistory({ type, progressNumber, episodeNumber }: AnimeEntryEpisode) {
    return progressNumber || (type === "special" ? undefined : episodeNumber)
}
