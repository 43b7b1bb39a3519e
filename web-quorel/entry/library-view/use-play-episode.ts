import { useCallback } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useForcePlaybackMethod } from "@/playback/start/force-playback-method"
import { usePlayMediaFile } from "@/playback/start/use-play-media-file"

/**
 * Returns functions that play an episode. `play` follows this device's playback settings. `playExternally` uses the
 * media stream page or the media player on the server's machine instead. It's undefined unless the built-in player is
 * selected.
 */
export function usePlayEpisode(mediaId: number) {
    const { playMediaFile, isUsingNativePlayer } = usePlayMediaFile()
    const { forcePlaybackMethodFn } = useForcePlaybackMethod()

    const play = useCallback(
        (episode: AnimeEntryEpisode) => playMediaFile({ path: episode.localFile?.path ?? "", mediaId, episode }),
        [playMediaFile, mediaId],
    )
    const playExternally = useCallback(
        (episode: AnimeEntryEpisode) => forcePlaybackMethodFn("playbackmanager", () => play(episode)),
        [forcePlaybackMethodFn, play],
    )
    return { play, playExternally: isUsingNativePlayer ? playExternally : undefined }
}
