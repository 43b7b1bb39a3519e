import { type RefObject, useRef } from "react"
import { useRouter } from "@/core/navigation/router"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { PlaybackStart } from "@/core/records/playback-info"
import { VideoCore } from "@/player/interface/video-core"
import { VideoCoreScope } from "@/player/interface/video-core-scope"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import type { Mediastream } from "./use-mediastream"

const PLAYER_ID = "mediastream"

interface MediastreamPlayerProps {
    entry: AnimeEntry
    episode: AnimeEntryEpisode | undefined
    filePath: string
    mediastream: Mediastream
    playerRef: RefObject<HTMLVideoElement | null>
}

/** Shows the player, or the reason why the file can't be played. */
export function MediastreamPlayer({ entry, episode, filePath, mediastream, playerRef }: MediastreamPlayerProps) {
    const { back } = useRouter()
    const { stream, error, isRetrying, retry, fail, end } = mediastream
    const lastPosition = useRef<PlaybackStart>(undefined)
    // A reloaded stream continues at the last position, and stays paused if it was paused.
    const [initialState] = useResettingState(stream, lastPosition.current)
    const storePosition = () => {
        const { currentTime, paused } = playerRef.current ?? {}
        // Don't store 0, because the element also reports it while no stream is loaded.
        if (currentTime) lastPosition.current = { currentTime, paused }
    }
    if (error) {
        return (
            <LuffyError
                title="Playback Error"
                reset={retry}
                isResetting={isRetrying}
                className="mt-0 size-full justify-center bg-paper p-4"
            >
                {error}
            </LuffyError>
        )
    }
    const { url, ...tracks } = stream ?? {}
    const playbackInfo = url
        ? {
              id: filePath,
              playbackType: "localfile",
              streamUrl: url,
              media: entry.media,
              episode,
              localFile: episode?.localFile,
              initialState,
              ...tracks,
          }
        : null
    return (
        <VideoCoreScope id={PLAYER_ID}>
            <VideoCore
                id={PLAYER_ID}
                inline
                mRef={playerRef}
                state={{
                    active: true,
                    playbackError: null,
                    loadingState: url ? null : "Loading stream...",
                    playbackInfo,
                }}
                onPlay={storePosition}
                onPause={storePosition}
                onSeeking={storePosition}
                onTimeUpdate={storePosition}
                onError={fail}
                onTerminateStream={() => {
                    end()
                    back()
                }}
            />
        </VideoCoreScope>
    )
}
