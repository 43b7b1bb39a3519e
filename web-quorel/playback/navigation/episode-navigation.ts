import type { AnimeEntry, AnimeEntryEpisode, AnimeEpisodeCollection } from "@/core/records/anime-entry"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { Playlist } from "@/core/records/playlist"
import type { EpisodeNavigationState, EpisodeRequest } from "./episode-navigation-state"

type PlayingStream = Pick<
    VideoCorePlaybackInfo,
    "streamUrl" | "playbackType" | "episode" | "playlistExternalEpisodeNumbers" | "onlinestreamParams"
>

/**
 * Returns the episodes before and after the current one. Null until the stream and its anime have loaded, or if the
 * current episode isn't listed.
 */
export function findEpisodesAround(
    stream: PlayingStream | null | undefined,
    animeEntry: AnimeEntry | null | undefined,
    collection: AnimeEpisodeCollection | null | undefined,
): EpisodeNavigationState | null {
    if (!stream?.streamUrl || !animeEntry || !collection) return null
    const episodes = listEpisodes(stream, animeEntry, collection)
    const playing = stream.episode?.progressNumber ?? stream.onlinestreamParams?.episodeNumber ?? 0
    const find = (progressNumber: number) =>
        episodes.find((episode) => episode.progressNumber === progressNumber) ?? null

    const currentEpisode = find(playing)
    if (!currentEpisode) return null
    return {
        type: stream.playbackType ?? "",
        episodes,
        currentEpisode,
        previousEpisode: find(playing - 1),
        nextEpisode: find(playing + 1),
        animeEntry,
    }
}

function listEpisodes(
    { playbackType, playlistExternalEpisodeNumbers: offered }: PlayingStream,
    { episodes }: AnimeEntry,
    collection: AnimeEpisodeCollection,
): AnimeEntryEpisode[] {
    if (isFromLibrary(playbackType)) return episodes?.filter(({ type }) => type === "main") ?? []
    const all = collection.episodes ?? []
    return offered ? all.filter(({ episodeNumber }) => episodeNumber != null && offered.includes(episodeNumber)) : all
}

/**
 * Finds the current online episode in the playlist. The playback info may contain only the episode's number, not its
 * record.
 */
export function findOnlineEpisode(
    playlist: Playlist | null,
    params: VideoCorePlaybackInfo["onlinestreamParams"],
): AnimeEntryEpisode | null | undefined {
    if (!params?.mediaId) return undefined
    return playlist?.episodes?.find(
        ({ episode, watchType }) =>
            watchType === "online" &&
            episode?.episodeNumber === params.episodeNumber &&
            episode?.baseAnime?.id === params.mediaId,
    )?.episode
}

/** Whether the video is a file from the library of this server or of a Covena host. */
export function isFromLibrary(playbackType: string | null | undefined): boolean {
    return playbackType === "localfile" || playbackType === "covena"
}

export function findRequestedEpisode(
    { episodes, previousEpisode, nextEpisode }: EpisodeNavigationState,
    request: EpisodeRequest,
): AnimeEntryEpisode | null {
    if (request === "previous") return previousEpisode
    if (request === "next") return nextEpisode
    return episodes.find(({ aniDBEpisode }) => aniDBEpisode === request) ?? null
}
