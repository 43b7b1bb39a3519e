import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"

type MaybeEpisode = PlaylistEpisode | null | undefined

export function isSamePlaylistEpisode(one: MaybeEpisode, other: MaybeEpisode): boolean {
    if (!one?.episode || !other?.episode) return false
    const { aniDBEpisode, baseAnime, episodeNumber } = one.episode
    return (
        aniDBEpisode === other.episode.aniDBEpisode &&
        baseAnime?.id === other.episode.baseAnime?.id &&
        episodeNumber === other.episode.episodeNumber
    )
}

/** Identifies an episode in a list on the screen. */
export function getPlaylistEpisodeKey({ episode }: PlaylistEpisode): string {
    const { aniDBEpisode, baseAnime, episodeNumber, progressNumber, localFile } = episode ?? {}
    return [aniDBEpisode, baseAnime?.id, episodeNumber, progressNumber, localFile?.path].map(String).join("")
}

/** An episode that is not in the playlist lies before its first one. */
export function findPlaylistNeighbours(playlist: Playlist | null, current: MaybeEpisode) {
    const episodes = playlist?.episodes ?? []
    const position = episodes.findIndex((episode) => isSamePlaylistEpisode(episode, current))
    return {
        prevPlaylistEpisode: position > 0 ? episodes[position - 1] : undefined,
        nextPlaylistEpisode: episodes[position + 1],
    }
}
