import { useStore } from "jotai"
import { type RefObject, useEffect } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useServerStatus } from "@/core/state/server-status"
import { isKnownDuration } from "../logic/playback-time"
import { isDurationFinal } from "../stream/growing-streams"
import { inlineProgressUpdatedAtom, inlineProgressUpdateOfferAtom } from "./inline-progress-update"

const PERIOD = 1000
const WATCHED_RATIO = 0.8

interface InlineProgressUpdateWatcherProps {
    playerRef: RefObject<HTMLVideoElement | null>
    media: AnimeMedia | null | undefined
    currentEpisodeNumber: number | null
    currentProgress: number
    url: string | null | undefined
}

/** Offers to update the user's list near the end of an episode, unless the server updates the list automatically. */
export function InlineProgressUpdateWatcher({
    playerRef,
    media,
    currentEpisodeNumber,
    currentProgress,
    url,
}: InlineProgressUpdateWatcherProps) {
    const store = useStore()
    const isAutomatic = useServerStatus()?.settings?.library?.autoUpdateProgress === true

    // biome-ignore lint/correctness/useExhaustiveDependencies: if any of these changes, another stream usually plays
    useEffect(() => {
        store.set(inlineProgressUpdateOfferAtom, null)
        store.set(inlineProgressUpdatedAtom, false)
    }, [store, media, currentEpisodeNumber, url])

    useEffect(() => {
        if (!media || !url || currentEpisodeNumber === null) return
        if (isAutomatic || currentProgress >= currentEpisodeNumber) return
        const timer = setInterval(() => {
            const video = playerRef.current
            if (!video || !isKnownDuration(video.duration) || !isDurationFinal(video)) return
            const isWatched = video.currentTime / video.duration >= WATCHED_RATIO
            if (!isWatched || store.get(inlineProgressUpdatedAtom)) return
            store.set(
                inlineProgressUpdateOfferAtom,
                (offer) => offer ?? { media, currentProgress, currentEpisodeNumber },
            )
        }, PERIOD)
        return () => clearInterval(timer)
    }, [store, playerRef, media, currentEpisodeNumber, currentProgress, url, isAutomatic])

    return null
}
