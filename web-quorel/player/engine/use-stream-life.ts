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

/** The graphics device answers slowly, and the film's first picture needs it, too. */
const CAPABILITIES_DELAY = 2000

interface StreamLife {
    playbackInfo: VideoCorePlaybackInfo | null
    /** The player stays open for the next stream. */
    isActive: boolean
    isAwaitingHistory: boolean
    onBegin: (playbackInfo: VideoCorePlaybackInfo) => void
    /** To be told to the server, unless the player never had a stream. */
    onEnd: () => void
}

/** Begins a stream when its playback has a new id, and lets go of everything when there is none any more. */
export function useStreamLife({ playbackInfo, isActive, isAwaitingHistory, onBegin, onEnd }: StreamLife): void {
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
        // What they hold is from before this playback.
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

    // biome-ignore lint/correctness/useExhaustiveDependencies: each playback moves the history
    useEffect(refetchAfterPlayback, [playbackId])

    useEffect(
        () => () => {
            if (begunId.current) end()
            endFullscreen(player)
        },
        [player, end],
    )
}

/** The element also drops what it has loaded, and the connection with it. */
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
