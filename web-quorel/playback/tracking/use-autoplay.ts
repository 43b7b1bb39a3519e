import { atom, useAtom, useAtomValue, useStore } from "jotai"
import { useEffect, useRef, useState } from "react"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { isPagePlayerActiveAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePlayMediaFile } from "../start/use-play-media-file"
import { autoplayInfoAtom } from "../streams/autoplay-info"
import { builtInPlayerAtom, ownPendingVideoAtom } from "../streams/stream-state"
import { useDebridstreamAutoplay, useTorrentstreamAutoplay } from "../streams/use-stream-autoplay"
import { isTrackedManuallyAtom, progressTrackingStateAtom } from "./tracking-state"

const log = createLogger("Autoplay")

type StreamingType = "local" | "torrent" | "debrid"

/** In seconds. */
const COUNTDOWN = 5

export const autoplayCountdownAtom = atom(COUNTDOWN)
export const autoplayNextEpisodeAtom = atom<AnimeEntryEpisode | null>(null)
export const autoplayStreamingTypeAtom = atom<StreamingType | null>(null)

interface AutoplayEntry {
    mediaId?: number | null
}

/** Returns the countdown after which the next episode plays, with functions to start and cancel it. */
export function useAutoplay() {
    const store = useStore()
    const [countdown, setCountdown] = useAtom(autoplayCountdownAtom)
    const [nextEpisode, setNextEpisode] = useAtom(autoplayNextEpisodeAtom)
    const [streamingType, setStreamingType] = useAtom(autoplayStreamingTypeAtom)
    const [isActive, setActive] = useState(false)
    const timer = useRef<ReturnType<typeof setInterval>>(undefined)
    const isEnabled = useServerStatus()?.settings?.library?.autoPlayNextEpisode === true
    const { playMediaFile } = usePlayMediaFile()
    const { autoplayNextTorrentstreamEpisode } = useTorrentstreamAutoplay()
    const { autoplayNextDebridstreamEpisode } = useDebridstreamAutoplay()

    const reset = () => {
        clearInterval(timer.current)
        timer.current = undefined
        setActive(false)
        setNextEpisode(null)
        setStreamingType(null)
        setCountdown(COUNTDOWN)
    }

    const play = useLatestCallback((type: StreamingType, entry: AutoplayEntry, episode: AnimeEntryEpisode | null) => {
        log.info("Executing autoplay", type, episode?.displayTitle)
        try {
            if (type === "torrent") autoplayNextTorrentstreamEpisode()
            else if (type === "debrid") autoplayNextDebridstreamEpisode()
            else if (episode?.localFile?.path && entry.mediaId) {
                playMediaFile({ path: episode.localFile.path, mediaId: entry.mediaId, episode })
                toast.info("Playing next episode")
            }
        } catch (error) {
            log.error("Error executing autoplay", error)
            toast.error("Failed to play next episode")
        } finally {
            reset()
        }
    })

    const startAutoplay = useLatestCallback(
        (entry: AutoplayEntry, episode?: AnimeEntryEpisode | null, type: StreamingType = "local") => {
            if (!isEnabled) return log.info("Autoplay disabled in settings")
            if (timer.current) return log.info("Autoplay already active")
            if (store.get(ownPendingVideoAtom)) return log.info("Another video was already requested")
            // The server notifies all devices when an episode ends, so don't interrupt another video on this device.
            if (store.get(builtInPlayerAtom) || store.get(isPagePlayerActiveAtom))
                return log.info("Another video is playing on this device")
            const info = store.get(autoplayInfoAtom)
            const stored = info?.entry?.mediaId === entry.mediaId ? info?.type : undefined
            if (!episode && !stored) return log.info("No next episode found")

            const chosenType = episode ? type : stored === "debridstream" ? "debrid" : "torrent"
            log.info("Starting autoplay countdown", episode?.displayTitle, chosenType)
            setNextEpisode(episode ?? null)
            setStreamingType(chosenType)
            setActive(true)
            let left = COUNTDOWN
            timer.current = setInterval(() => {
                setCountdown(--left)
                if (left === 0) play(chosenType, entry, episode ?? null)
            }, 1000)
        },
    )

    /** Cancels the countdown, and clears the next episode to stream. */
    const cancelAutoplay = useLatestCallback(() => {
        log.info("Cancelling autoplay")
        reset()
        store.set(autoplayInfoAtom, null)
    })

    useVideoStartEffect(() => {
        if (timer.current) reset()
    })
    useEffect(() => () => clearInterval(timer.current), [])

    return { state: { isActive, countdown, nextEpisode, streamingType }, startAutoplay, cancelAutoplay }
}

/** Calls `onStart` when a video is requested or starts in any player. */
function useVideoStartEffect(onStart: () => void): void {
    const signs = [
        useAtomValue(ownPendingVideoAtom)?.identity,
        useAtomValue(builtInPlayerAtom)?.videoId,
        useAtomValue(videoCoreActivePlayerIdAtom),
        useAtomValue(progressTrackingStateAtom)?.filename,
        useAtomValue(isTrackedManuallyAtom),
    ]
    const before = useRef(signs)
    useEffect(() => {
        if (signs.some((sign, index) => sign && sign !== before.current[index])) onStart()
        before.current = signs
    })
}

export type AutoplayState = ReturnType<typeof useAutoplay>["state"]

/** Returns the main episode after `progressNumber`. Null if there is none or the anime hasn't loaded yet. */
export function useNextMainEpisode(
    mediaId: number | null | undefined,
    progressNumber: number | null | undefined,
): AnimeEntryEpisode | null {
    const { data: entry } = useGetAnimeEntry(mediaId)
    const next = (progressNumber ?? 0) + 1
    return entry?.episodes?.find((episode) => episode.type === "main" && episode.progressNumber === next) ?? null
}
