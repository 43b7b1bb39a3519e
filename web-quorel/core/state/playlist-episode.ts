/*
 * Decides whether two playlist entries stand for the same episode, by comparing the AniDB episode,
 * the anime and the episode number.
 */
import type { PlaylistEpisode } from "../records/playlist"

type MaybeEpisode = PlaylistEpisode | null | undefined

export function isSamePlaylistEpisode(one: MaybeEpisode, other: MaybeEpisode): boolean {
    // Two entries without an episode don't count as the same.
    if (!one?.episode || !other?.episode) return false
    const { aniDBEpisode, baseAnime, episodeNumber } = one.episode
    return (
        aniDBEpisode === other.episode.aniDBEpisode &&
        baseAnime?.id === other.episode.baseAnime?.id &&
        episodeNumber === other.episode.episodeNumber
    )
}
