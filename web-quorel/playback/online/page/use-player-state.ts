import { useAtomValue } from "jotai"
import { useMemo } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { videoCoreUseLibassRendererAtom } from "@/core/state/video-core-settings"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import type { VideoCoreState } from "@/player/state/video-core-state"
import type { OnlineStream } from "./use-online-stream"

/** Converts the page's stream to the player's state. */
export function usePlayerState({ media, mediaId }: AnimeEntry, page: OnlineStream): VideoCoreState {
    const { stream, playbackError, episodes, episodeNumber, provider, server, isDubbed, quality } = page
    const { serverSources, videoSource } = page
    const useLibassRenderer = useAtomValue(videoCoreUseLibassRendererAtom)
    const { isPeer } = useWatchPartySession()

    const playbackInfo = useMemo<VideoCorePlaybackInfo | null>(() => {
        if (!stream) return null
        const { url, streamType, subtitleTracks, initialState } = stream
        return {
            id: url,
            playbackType: "onlinestream",
            streamUrl: url,
            streamType,
            media,
            episode: episodes.find(({ number }) => number === episodeNumber)?.metadata,
            playlistExternalEpisodeNumbers: episodes.map(({ number }) => number),
            subtitleTracks: subtitleTracks.map((track) => ({ ...track, useLibassRenderer })),
            ...(serverSources.length > 1 && {
                videoSources: serverSources.map(({ label, url: src, quality: resolution }, index) => ({
                    index,
                    label,
                    src,
                    resolution,
                })),
                selectedVideoSource: serverSources.findIndex((each) => each.quality === videoSource?.quality),
            }),
            initialState,
            onlinestreamParams: {
                mediaId,
                episodeNumber,
                provider,
                dubbed: isDubbed,
                server: server ?? "",
                quality: quality ?? "",
            },
            disableRestoreFromContinuity: isPeer,
        }
    }, [
        stream,
        media,
        mediaId,
        episodes,
        episodeNumber,
        provider,
        server,
        isDubbed,
        quality,
        serverSources,
        videoSource,
        useLibassRenderer,
        isPeer,
    ])

    return useMemo(
        () => ({ active: true, playbackInfo, playbackError, loadingState: playbackInfo ? null : "Loading stream" }),
        [playbackInfo, playbackError],
    )
}
