import { useAtomValue, useSetAtom } from "jotai"
import { useEffect, useMemo } from "react"
import { useGetAnimeEpisodeCollection } from "@/core/api/anime"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { currentPlaylistAtom, currentPlaylistEpisodeAtom, playedPlaylistEpisodeAtom } from "../playlists/playlist-state"
import { findEpisodesAround, findOnlineEpisode } from "./episode-navigation"
import { type EpisodeRequest, playingEpisodeAtom, videoCorePlaylistStateAtom } from "./episode-navigation-state"

const log = createLogger("VIDEO CORE PLAYLIST")

/** Stores the player's current episode and the episodes around it for `useVideoCorePlaylist`. */
export function useVideoCorePlaylistSetup(
    { playbackInfo }: { playbackInfo: VideoCorePlaybackInfo | null },
    onPlayEpisode?: (request: EpisodeRequest) => void,
): void {
    const mediaId = playbackInfo?.media?.id
    const { data: animeEntry } = useGetAnimeEntry(mediaId)
    const { data: collection, refetch } = useGetAnimeEpisodeCollection(mediaId)
    const setPlaylistState = useSetAtom(videoCorePlaylistStateAtom)

    useUpdateEffect(() => {
        if (mediaId) void refetch()
    }, [playbackInfo?.streamUrl, mediaId])

    const playlist = useAtomValue(currentPlaylistAtom)
    const episode = playbackInfo?.episode ?? findOnlineEpisode(playlist, playbackInfo?.onlinestreamParams) ?? null
    const setPlayingEpisode = useSetAtom(playingEpisodeAtom)
    useEffect(() => setPlayingEpisode(episode), [episode, setPlayingEpisode])

    const playlistEpisode = useAtomValue(currentPlaylistEpisodeAtom)
    const notePlayed = useSetAtom(playedPlaylistEpisodeAtom)
    useEffect(() => {
        if (isSamePlaylistEpisode(playlistEpisode, { episode })) notePlayed(playlistEpisode)
    }, [playlistEpisode, episode, notePlayed])

    const state = useMemo(
        () => findEpisodesAround(playbackInfo, animeEntry, collection),
        [playbackInfo, animeEntry, collection],
    )
    useEffect(() => {
        log.info("Updating playlist state", state?.type, state?.episodes.length)
        setPlaylistState(state && { ...state, onPlayEpisode })
    }, [state, onPlayEpisode, setPlaylistState])
}
