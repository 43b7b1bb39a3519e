import { useCallback } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useForcePlaybackMethod } from "@/playback/start/force-playback-method"
import { usePlayMediaFile } from "@/playback/start/use-play-media-file"

/** Plays an episode of the anime, here or, where there is a choice, in the media player of the server's machine. */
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
