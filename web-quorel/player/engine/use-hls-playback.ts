import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    hlsAudioTracksAtom,
    hlsCurrentAudioTrackAtom,
    hlsCurrentQualityLevelAtom,
    hlsQualityLevelsAtom,
    hlsSetAudioTrackAtom,
    hlsSetQualityLevelAtom,
} from "../state/hls-stream"
import { audioManagerAtom } from "../state/player-managers"
import { createHlsPlayer, type HlsPlayer, playsHlsItself } from "../stream/hls-player"
import { AUTOMATIC_LEVEL, matchPreferredQualityLevel, toAudioTracks, toQualityLevels } from "../stream/hls-tracks"
import { isHlsStream } from "../stream/stream-type"
import { type HlsFailure, HlsPlayback, type HlsPlaybackListener } from "./hls-playback"

const log = createLogger("VIDEO CORE HLS")

export interface HlsPlaybackOptions {
    videoElement: HTMLVideoElement | null
    streamUrl: string | undefined
    streamType: string
    /** Such as "720p" or "auto". */
    preferredQuality?: string
    onFatalError?: (failure: HlsFailure) => void
    onStalled?: (failure: HlsFailure) => void
    onMediaDetached?: () => void
}

type Player = ReturnType<typeof useStore>

/**
 * Loads the stream into the video element. Playlists are loaded through the HLS player if the browser supports it, and
 * their quality levels and audio tracks are stored in atoms.
 */
export function useHlsPlayback({
    videoElement,
    streamUrl,
    streamType,
    preferredQuality,
    ...callbacks
}: HlsPlaybackOptions): void {
    const player = useStore()
    const onFatalError = useLatestCallback((failure: HlsFailure) => callbacks.onFatalError?.(failure))
    const onStalled = useLatestCallback((failure: HlsFailure) => callbacks.onStalled?.(failure))
    const onMediaDetached = useLatestCallback(() => callbacks.onMediaDetached?.())
    const onManifest = useLatestCallback<Parameters<HlsPlaybackListener["onManifest"]>, void>((manifest, hls) => {
        const levels = toQualityLevels(manifest.levels)
        const preferred = matchPreferredQualityLevel(levels, preferredQuality)
        if (preferred !== undefined) hls.currentLevel = preferred
        const audioTracks = toAudioTracks(manifest.audioTracks)
        player.set(hlsQualityLevelsAtom, levels)
        player.set(hlsCurrentQualityLevelAtom, hls.currentLevel)
        player.set(hlsAudioTracksAtom, audioTracks)
        player.set(hlsCurrentAudioTrackAtom, audioTracks.length > 0 ? hls.audioTrack : -1)
    })

    useEffect(() => {
        if (!videoElement || !streamUrl) return
        resetOffers(player)
        if (!isHlsStream(streamUrl, streamType)) {
            videoElement.src = streamUrl
            return
        }

        let playback: HlsPlayback | undefined
        let isOver = false
        const feed = (hls: HlsPlayer | undefined) => {
            if (isOver) {
                hls?.destroy()
            } else if (hls) {
                offerChoices(player, hls)
                playback = new HlsPlayback(hls, videoElement, streamUrl, {
                    onManifest,
                    onLevelSwitched: (level) => player.set(hlsCurrentQualityLevelAtom, level),
                    onAudioTrackSwitched: (track) => player.set(hlsCurrentAudioTrackAtom, track),
                    onFatalError,
                    onStalled,
                    onMediaDetached,
                })
            } else if (playsHlsItself(videoElement)) {
                videoElement.src = streamUrl
            } else {
                toast.error("HLS playback not supported on this browser")
            }
        }
        createHlsPlayer("playback", streamUrl).then(feed, (error) => {
            log.error("The HLS player could not be loaded", error)
            if (!isOver) toast.error("The player for this stream could not be loaded")
        })
        return () => {
            isOver = true
            playback?.end()
        }
    }, [player, videoElement, streamUrl, streamType, onManifest, onFatalError, onStalled, onMediaDetached])

    useAudioTrackBridge()
}

function resetOffers(player: Player): void {
    player.set(hlsQualityLevelsAtom, [])
    player.set(hlsCurrentQualityLevelAtom, AUTOMATIC_LEVEL)
    player.set(hlsSetQualityLevelAtom, null)
    player.set(hlsAudioTracksAtom, [])
    player.set(hlsCurrentAudioTrackAtom, -1)
    player.set(hlsSetAudioTrackAtom, null)
}

function offerChoices(player: Player, hls: HlsPlayer): void {
    // Wrapped in another function, because Jotai would call a plain function to compute the atom's new value.
    player.set(hlsSetQualityLevelAtom, () => (index: number) => {
        hls.currentLevel = index
        player.set(hlsCurrentQualityLevelAtom, index)
    })
    player.set(hlsSetAudioTrackAtom, () => (id: number) => {
        hls.audioTrack = id
        player.set(hlsCurrentAudioTrackAtom, id)
    })
}

function useAudioTrackBridge(): void {
    const track = useAtomValue(hlsCurrentAudioTrackAtom)
    const manager = useAtomValue(audioManagerAtom)
    useEffect(() => {
        if (track !== -1) manager?.onHlsTrackChange(track)
    }, [track, manager])
}
