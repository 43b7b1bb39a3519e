import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"

/** Identifies an episode in a list on the screen. */
export function getPlaylistEpisodeKey({ episode }: PlaylistEpisode): string {
    const { aniDBEpisode, baseAnime, episodeNumber, progressNumber, localFile } = episode ?? {}
    return [aniDBEpisode, baseAnime?.id, episodeNumber, progressNumber, localFile?.path].map(String).join("")
}

/** An episode that is not in the playlist lies before its first one. */
export function findPlaylistNeighbours(playlist: Playlist | null, current: PlaylistEpisode | null | undefined) {
    const episodes = playlist?.episodes ?? []
    const position = episodes.findIndex((episode) => isSamePlaylistEpisode(episode, current))
    return {
        prevPlaylistEpisode: position > 0 ? episodes[position - 1] : undefined,
        nextPlaylistEpisode: episodes[position + 1],
    }
}
