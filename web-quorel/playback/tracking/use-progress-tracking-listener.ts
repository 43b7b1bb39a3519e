import { useStore } from "jotai"
import { invalidate } from "@/core/api/success-steps"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { Playlist } from "@/core/records/playlist"
import type { ProgressTrackingState } from "@/core/records/progress-tracking"
import { useConnectionLoss } from "@/core/socket/use-connection-loss"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { currentPlaylistAtom } from "../playlists/playlist-state"
import { streamRecordsAtom } from "../streams/stream-state"
import {
    finishedEpisodeAtom,
    isMostlyWatched,
    isProgressTrackedAtom,
    isTrackedEpisodeCompletedAtom,
    noteProgressUpdatedAtom,
    playbackManagerPlaylistAtom,
    progressTrackingOpenAtom,
    progressTrackingStateAtom,
} from "./tracking-state"

const log = createLogger("PLAYBACK MANAGER")

/**
 * Fraction of an episode. If the player closes before this point, the user can no longer mark the episode as watched.
 */
const COMPLETED_RATIO = 0.8

const refetchEntry = invalidate("ANIME_ENTRIES", "GetAnimeEntry", (mediaId: unknown) => mediaId as number)
const refetchLists = [
    invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
    invalidate("ANILIST", "GetAnimeCollection"),
]
const refetchWatchHistory = invalidate("CONTINUITY", "GetContinuityWatchHistory")

type State = ProgressTrackingState | null | undefined

/**
 * Whether the episode is in the playlist. Compares episode numbers, because the media player on the server's machine
 * doesn't report AniDB numbers.
 */
function isOfPlaylist(state: State, playlist: Playlist | null): boolean {
    return !!playlist?.episodes?.some(
        ({ episode }) => episode?.baseAnime?.id === state?.mediaId && episode?.progressNumber === state?.episodeNumber,
    )
}

/** Tracks what the media player on the server's machine plays. */
export function useProgressTrackingListener(): void {
    const store = useStore()
    const keep = (state: State) => store.set(progressTrackingStateAtom, state ?? null)

    const onStarted = useLatestCallback((state: State) => {
        log.info("Tracking started")
        store.set(streamRecordsAtom, { type: "video-elsewhere" })
        store.set(isProgressTrackedAtom, true)
        store.set(isTrackedEpisodeCompletedAtom, false)
        store.set(progressTrackingOpenAtom, true)
        keep(state)
    })
    const onState = useLatestCallback((state: State) => {
        store.set(isProgressTrackedAtom, true)
        keep(state)
    })
    const onCompleted = useLatestCallback((state: State) => {
        log.info("Video completed")
        store.set(isTrackedEpisodeCompletedAtom, true)
        keep(state)
    })
    const onProgressUpdated = useLatestCallback((state: State) => {
        if (!state) return
        void refetchEntry(state.mediaId, undefined)
        for (const refetch of refetchLists) void refetch(undefined, undefined)
        keep(state)
        store.set(noteProgressUpdatedAtom)
        toast.success("Progress updated")
    })
    const onStopped = useLatestCallback((reason: string | null | undefined) => {
        if (!reason) return
        const state = store.get(progressTrackingStateAtom)
        log.info("Tracking stopped", reason, state?.completionPercentage)
        store.set(isProgressTrackedAtom, false)
        if (state?.progressUpdated) {
            store.set(isTrackedEpisodeCompletedAtom, false)
            keep(null)
        }
        if (reason === "Player closed") {
            toast.info("Player closed")
            if ((state?.completionPercentage ?? 0) <= COMPLETED_RATIO) store.set(isTrackedEpisodeCompletedAtom, false)
        } else if (reason !== "Tracking stopped") {
            toast.error(reason)
        }
        void refetchWatchHistory(undefined, undefined)
        // Start the countdown to the next episode. In a playlist, the server plays the next episode itself.
        if (!isOfPlaylist(state, store.get(currentPlaylistAtom)) && isMostlyWatched(state)) {
            store.set(finishedEpisodeAtom, state)
        }
    })

    const onConnectionLoss = useLatestCallback(() => {
        store.set(isProgressTrackedAtom, false)
        // Keep a finished episode, so that the user can still mark it as watched.
        if (store.get(isTrackedEpisodeCompletedAtom) && !store.get(progressTrackingStateAtom)?.progressUpdated) return
        store.set(isTrackedEpisodeCompletedAtom, false)
        keep(null)
    })

    useConnectionLoss(onConnectionLoss)
    useWebsocketMessageListener({ type: "playback-manager-progress-tracking-started", onMessage: onStarted })
    useWebsocketMessageListener({ type: "playback-manager-progress-playback-state", onMessage: onState })
    useWebsocketMessageListener({ type: "playback-manager-progress-video-completed", onMessage: onCompleted })
    useWebsocketMessageListener({ type: "playback-manager-progress-updated", onMessage: onProgressUpdated })
    useWebsocketMessageListener({ type: "playback-manager-progress-tracking-stopped", onMessage: onStopped })
    useWebsocketMessageListener({
        type: "playback-manager-playlist-state",
        onMessage: useLatestCallback((playlist) => store.set(playbackManagerPlaylistAtom, playlist ?? null)),
    })
}
