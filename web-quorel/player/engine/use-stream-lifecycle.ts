import { useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect, useRef } from "react"
import { refetchAfterPlayback } from "@/core/api/after-playback"
import { useCancelDiscordActivity } from "@/core/api/discord"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { queryClient } from "@/core/state/query-client"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { inSightDataAtom, inSightOpenAtom } from "../state/in-sight"
import { logMediaCapabilities } from "./log-media-capabilities"
import { endFullscreen, endStreamManagers } from "./stream-managers"

const log = createLogger("VIDEO CORE")

const { GetContinuityWatchHistoryItem } = API_ENDPOINTS.CONTINUITY

/**
 * Delay in ms before the device's capabilities are logged, because querying the GPU is slow and would delay the first
 * frame.
 */
const CAPABILITIES_DELAY = 2000

interface StreamLife {
    playbackInfo: VideoCorePlaybackInfo | null
    /** Whether the player is open. Closing the player ends full screen. */
    isActive: boolean
    isAwaitingHistory: boolean
    onBegin: (playbackInfo: VideoCorePlaybackInfo) => void
    /**
     * Called when the stream ends or the player unmounts during a stream, but not when another stream replaces the
     * current one.
     */
    onEnd: () => void
}

/** Calls `onBegin` for each new stream, and releases the stream's resources when the player no longer has a stream. */
export function useStreamLifecycle({ playbackInfo, isActive, isAwaitingHistory, onBegin, onEnd }: StreamLife): void {
    const player = useStore()
    const video = useAtomValue(videoCoreVideoElementAtom)
    const playbackId = playbackInfo?.id
    const begunId = useRef<string>(undefined)
    const closeInSight = useCloseInSight()
    const { mutate: cancelDiscordActivity } = useCancelDiscordActivity()

    const begin = useLatestCallback((info: VideoCorePlaybackInfo) => {
        log.info("New stream loaded", info.id)
        closeInSight()
        setTimeout(logMediaCapabilities, CAPABILITIES_DELAY, video)
        onBegin(info)
    })

    const end = useLatestCallback(() => {
        log.info("Cleaning up")
        begunId.current = undefined
        onEnd()
        cancelDiscordActivity()
        unloadVideo(video)
        endStreamManagers(player)
        closeInSight()
        // Remove the cached watch history, because it may contain the position from before this playback.
        queryClient.removeQueries({ queryKey: [GetContinuityWatchHistoryItem.key], type: "inactive" })
    })

    useEffect(() => {
        if (!playbackInfo && begunId.current) end()
        if (!playbackInfo || !playbackId || isAwaitingHistory || begunId.current === playbackId) return
        begunId.current = playbackId
        begin(playbackInfo)
    }, [playbackInfo, playbackId, isAwaitingHistory, begin, end])

    useEffect(() => {
        if (!isActive && !playbackId) endFullscreen(player)
    }, [player, isActive, playbackId])

    // biome-ignore lint/correctness/useExhaustiveDependencies: each playback changes the watch history
    useEffect(refetchAfterPlayback, [playbackId])

    useEffect(
        () => () => {
            if (begunId.current) end()
            endFullscreen(player)
        },
        [player, end],
    )
}

/** Stops the video and releases its buffered data and its connection. */
export function unloadVideo(video: HTMLVideoElement | null): void {
    if (!video) return
    video.pause()
    video.removeAttribute("src")
    video.load()
}

function useCloseInSight() {
    const setOpen = useSetAtom(inSightOpenAtom)
    const setData = useSetAtom(inSightDataAtom)
    return () => {
        setOpen(false)
        setData(null)
    }
}
