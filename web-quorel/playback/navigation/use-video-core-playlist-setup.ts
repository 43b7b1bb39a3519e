import { useSetAtom } from "jotai"
import { useEffect, useMemo } from "react"
import { useGetAnimeEpisodeCollection } from "@/core/api/anime"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"
import { findEpisodesAround } from "./episode-navigation"
import { type EpisodeRequest, videoCorePlaylistStateAtom } from "./episode-navigation-state"

const log = createLogger("VIDEO CORE PLAYLIST")

/** Keeps up which episodes lie around the one that plays. */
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

    const state = useMemo(
        () => findEpisodesAround(playbackInfo, animeEntry, collection),
        [playbackInfo, animeEntry, collection],
    )
    useEffect(() => {
        log.info("Updating playlist state", state?.type, state?.episodes.length)
        setPlaylistState(state && { ...state, onPlayEpisode })
    }, [state, onPlayEpisode, setPlaylistState])
}
