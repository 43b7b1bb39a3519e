import type { Playlist, PlaylistEpisode, PlaylistWatchType } from "@/core/records/playlist"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import type { PlaylistStream } from "../playlist-episode-texts"

export const MAX_EPISODES = 200

type Episodes = PlaylistEpisode[]

export function isChosen(chosen: Episodes, episode: PlaylistEpisode): boolean {
    return chosen.some((other) => isSamePlaylistEpisode(other, episode))
}

export function withoutEpisode(chosen: Episodes, episode: PlaylistEpisode): Episodes {
    return chosen.filter((other) => !isSamePlaylistEpisode(other, episode))
}

export function withoutAnime(chosen: Episodes, mediaId: number | null | undefined): Episodes {
    return chosen.filter(({ episode }) => episode?.baseAnime?.id !== mediaId)
}

/** Adds the candidates that aren't in the playlist yet, until it's full. */
export function addEpisodes(chosen: Episodes, candidates: Episodes): { episodes: Episodes; isFull: boolean } {
    const missing = candidates.filter((candidate) => !isChosen(chosen, candidate))
    const room = Math.max(MAX_EPISODES - chosen.length, 0)
    return { episodes: [...chosen, ...missing.slice(0, room)], isFull: missing.length > room }
}

/** Whether the episode has no file and must be streamed. The user can then select the type of stream. */
export function isStreamed({ episode, isCovena }: PlaylistEpisode): boolean {
    return !episode?.localFile && !isCovena
}

/**
 * Sets a default watch type for episodes without one. Episodes with a file play that file, others the first available
 * type of stream.
 */
export function withWatchTypes(chosen: Episodes, streams: PlaylistStream[]): Episodes {
    return chosen.map((episode) => {
        const watchType = episode.watchType || chooseWatchType(episode, streams)
        return watchType === episode.watchType ? episode : { ...episode, watchType }
    })
}

function chooseWatchType(episode: PlaylistEpisode, streams: PlaylistStream[]): PlaylistWatchType | undefined {
    if (isStreamed(episode)) return streams[0]
    return episode.isCovena || episode.episode?._isCovenaEpisode ? "covena" : "localfile"
}

export function toStoredEpisodes(episodes: Episodes): NonNullable<Playlist["episodes"]> {
    return episodes.map((episode) => ({ ...episode, isCovena: episode.episode?._isCovenaEpisode ?? false }))
}
