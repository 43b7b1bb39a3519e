import { useSetAtom } from "jotai"
import { useEffect } from "react"
import { createLogger } from "@/core/browser/logger"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { onlinestreamSubtitlePreferenceByMediaAtom } from "@/core/state/onlinestream-preferences"
import { useSkipData } from "@/player/engine/use-skip-data"
import { VideoCore } from "@/player/interface/video-core"
import { VideoCoreScope } from "@/player/interface/video-core-scope"
import { preloadHlsPlayer } from "@/player/stream/hls-player"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { OnlineStreamAudioTrackPreference } from "../tracks/online-stream-audio-track-preference"
import { OnlineStreamSubtitleTrackPreference } from "../tracks/online-stream-subtitle-track-preference"
import type { OnlineStream } from "./use-online-stream"
import { usePlayerState } from "./use-player-state"

const log = createLogger("ONLINESTREAM")

const PLAYER_ID = "onlinestream"

export function OnlineStreamPlayer({ entry, page }: { entry: AnimeEntry; page: OnlineStream }) {
    const { stream, failover, episodeNumber, playerRef } = page
    const mediaId = entry.mediaId ?? 0
    const state = usePlayerState(entry, page)
    const { data: skipData } = useSkipData(entry.media?.idMal, episodeNumber ?? undefined)
    const setSubtitlePreferences = useSetAtom(onlinestreamSubtitlePreferenceByMediaAtom)

    useEffect(preloadHlsPlayer, [])

    const fail = useLatestCallback((reason: string) => {
        log.error("onFatalError", reason)
        failover.onPlaybackError(reason)
    })

    return (
        <div data-onlinestream-video-container className="relative aspect-video size-full">
            <VideoCoreScope id={PLAYER_ID}>
                {stream && (
                    <>
                        <OnlineStreamAudioTrackPreference key={`audio ${stream.url}`} mediaId={mediaId} />
                        <OnlineStreamSubtitleTrackPreference key={`subtitles ${stream.url}`} mediaId={mediaId} />
                    </>
                )}
                <VideoCore
                    id={PLAYER_ID}
                    inline
                    mRef={playerRef}
                    state={state}
                    aniSkipData={skipData}
                    hlsPreferredQuality={page.quality}
                    onLoadedMetadata={() => {
                        failover.onLoadedMetadata()
                        page.cleanAddress()
                    }}
                    onLoadedData={failover.onPlaybackChange}
                    onPlay={failover.onPlaybackChange}
                    onPause={failover.onPlaybackChange}
                    onSeeking={failover.onPlaybackChange}
                    onTimeUpdate={failover.onPlaybackChange}
                    onError={fail}
                    onStalled={failover.onPlaybackStalled}
                    onPlayEpisode={page.playEpisode}
                    onVideoSourceChange={({ resolution }) => page.setQuality(resolution ?? "")}
                    onHlsQualityChange={page.setQuality}
                    onSubtitlePreferenceChange={(track) =>
                        setSubtitlePreferences((all) => ({
                            ...all,
                            [mediaId]: track
                                ? { language: track.language ?? "", label: track.label ?? "" }
                                : { off: true },
                        }))
                    }
                    onTerminateStream={page.terminate}
                    onRetry={failover.retry}
                />
            </VideoCoreScope>
        </div>
    )
}
