import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"

export function getPlaylistEpisodeKey({ episode }: PlaylistEpisode): string {
    const { aniDBEpisode, baseAnime, episodeNumber, progressNumber, localFile } = episode ?? {}
    return [aniDBEpisode, baseAnime?.id, episodeNumber, progressNumber, localFile?.path].map(String).join("")
}

/**
 * Returns the episodes before and after the current one. If the current episode isn't in the playlist, the playlist's
 * first episode is next.
 */
export function findPlaylistNeighbours(playlist: Playlist | null, current: PlaylistEpisode | null | undefined) {
    const episodes = playlist?.episodes ?? []
    const position = episodes.findIndex((episode) => isSamePlaylistEpisode(episode, current))
    return {
        prevPlaylistEpisode: position > 0 ? episodes[position - 1] : undefined,
        nextPlaylistEpisode: episodes[position + 1],
    }
}
