import type { AnimeMedia } from "@/core/records/anime-media"
import type { PlaylistEpisode, PlaylistWatchType } from "@/core/records/playlist"

export const STREAM_NAMES = {
    torrent: "Torrent streaming",
    debrid: "Debrid streaming",
    online: "Online streaming",
} satisfies Partial<Record<PlaylistWatchType, string>>

/** The types of streams for episodes without a file. */
export type PlaylistStream = keyof typeof STREAM_NAMES

export function describeEpisodeNumber({ episode }: PlaylistEpisode, anime: AnimeMedia | null | undefined): string {
    return anime?.format === "MOVIE" ? "Movie" : `Episode ${episode?.episodeNumber}`
}

/** Returns the type of the stream or the name of the file. */
export function describeWatchType({ episode, watchType }: PlaylistEpisode): string | null | undefined {
    return watchType && watchType in STREAM_NAMES ? STREAM_NAMES[watchType as PlaylistStream] : episode?.localFile?.name
}
