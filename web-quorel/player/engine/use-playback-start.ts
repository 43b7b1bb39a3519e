/*
 * Starts a stream once two things are known: that the video can play and, where it matters, what
 * the watch history says. `handlePlayable` records the id of the playable stream, and an effect
 * compares it with the current and the started id before it calls `start`. That leads to `begin`,
 * either directly or through `restore`, which seeks first. The ref `startedId` prevents a second
 * start and tells a waiting `restore` that its stream is gone, so `forgetStart` has to be called
 * when a stream ends or reloads.
 */
import { useSetAtom, useStore } from "jotai"
import { useEffect, useRef, useState } from "react"
import { useEpisodeContinuity } from "@/core/api/continuity"
import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { videoCoreAutoPlayAtom } from "@/core/state/video-core-settings"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { isVideoUnattended } from "@/playback/streams/video-attendance"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { videoCoreAnime4kOptionAtom } from "../state/anime4k-option"
import { showOverlayFeedbackAtom } from "../state/overlay-feedback"
import { videoCoreActionAtom } from "../state/player-actions"
import { anime4kManagerAtom, isPipAtom } from "../state/player-managers"
import { startedPlaybackIdAtom } from "../state/video-core-state"

const log = createLogger("VIDEO CORE")

/** Longest time in ms that playback waits for the upscaled video. */
const CANVAS_PATIENCE = 5000

interface PlaybackStart {
    video: HTMLVideoElement | null
    playbackInfo: VideoCorePlaybackInfo | null
    isInWatchParty: boolean
    /** True if playback follows the host of a watch party. The server then seeks to the host's position. */
    isPeer: boolean
    /**
     * Called at each start before any seek or playback, but not in a watch party.
     */
    onCanPlay: () => void
}

/** Starts each stream once it can play, usually at the position where the user left off. */
export function usePlaybackStart({ video, playbackInfo, isInWatchParty, isPeer, onCanPlay }: PlaybackStart) {
    const player = useStore()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)
    const { watchHistory, waitForWatchHistory, getEpisodeContinuitySeekTo } = useEpisodeContinuity(
        playbackInfo?.media?.id,
    )
    const isAwaitingHistory = waitForWatchHistory && !playbackInfo?.disableRestoreFromContinuity
    // An id and not a flag, so that a report for the previous stream can't start the next one. It
    // is state because the effect below has to run again when it changes.
    const [playableId, setPlayableId] = useState<string | null>(null)
    const startedId = useRef<string | null>(null)

    // Returns 0 if there is nothing to restore. An initial state rules out the history even if it
    // has no position, and so does an entry for another episode: with episode 4 in the history,
    // episode 5 starts without a seek.
    const findLastPosition = ({ episode, disableRestoreFromContinuity, initialState }: VideoCorePlaybackInfo) => {
        const episodeNumber = episode?.progressNumber
        if (!video || isPeer || disableRestoreFromContinuity || initialState || !episodeNumber) return 0
        if (!watchHistory?.found || watchHistory.item?.episodeNumber !== episodeNumber) return 0
        return getEpisodeContinuitySeekTo(episodeNumber, video.currentTime, video.duration)
    }

    const start = useLatestCallback((element: HTMLVideoElement, info: VideoCorePlaybackInfo) => {
        if (!isInWatchParty) onCanPlay()

        // A value in the initial state wins over the setting, even if it is false: with `paused:
        // false`, the video plays although automatic playback is off.
        const isStartingPaused = info.initialState?.paused ?? !player.get(videoCoreAutoPlayAtom)
        if (info.initialState) log.info("Setting initial stream state", info.initialState)
        const lastPosition = findLastPosition(info)
        // A position of 0 doesn't count as one to restore. The stream then begins without a seek,
        // because `findLastPosition` returns 0 as well.
        if (info.initialState?.currentTime && !isPeer) {
            void restore(element, info.initialState.currentTime, isStartingPaused)
        } else if (lastPosition > 0) {
            showFeedback({
                message: isUpscaledPictureAwaited() ? "Restoring progress" : "Progress restored",
                duration: 1500,
            })
            void restore(element, lastPosition, isStartingPaused)
        } else {
            begin(element, isStartingPaused)
        }
    })

    /**
     * Plays the video, unless it should start paused or nobody seems to be watching or listening. Watch parties and
     * picture-in-picture count as watching.
     */
    const begin = (element: HTMLVideoElement, isPaused: boolean) => {
        // Set even if the video stays paused: it means that the start has been dealt with, not
        // that the video is running.
        player.set(startedPlaybackIdAtom, startedId.current)
        const isUnattended = !isInWatchParty && !player.get(isPipAtom) && isVideoUnattended()
        // The browser rejects `play` if it doesn't allow playback without a user's gesture. The
        // video then just stays paused.
        if (!isPaused && !isUnattended) element.play().catch(() => {})
    }

    const restore = async (element: HTMLVideoElement, time: number, isPaused: boolean) => {
        const restoredId = startedId.current
        if (isUpscaledPictureAwaited()) {
            await whenUpscaledPictureIsDecided()
            // The wait can outlast the stream. If another one has started or `forgetStart` was
            // called meanwhile, this seek would hit the wrong video.
            if (startedId.current !== restoredId) return
        }
        // The seek comes before `begin`, so that playback doesn't start at the old position.
        player.set(videoCoreActionAtom, { type: "seekTo", payload: { time } })
        begin(element, isPaused)
    }

    // Without a manager, `canvas` is undefined and not null, so nothing is awaited.
    const isUpscaledPictureAwaited = () =>
        player.get(videoCoreAnime4kOptionAtom) !== "off" &&
        player.get(anime4kManagerAtom)?.canvas === null &&
        !player.get(videoCoreMiniPlayerAtom) &&
        !player.get(isPipAtom)

    /** Resolves when the upscaled video is ready, has failed or takes too long. */
    const whenUpscaledPictureIsDecided = () =>
        new Promise<void>((resolve) => {
            const manager = player.get(anime4kManagerAtom)
            // Whichever comes first decides. A promise settles only once, so the later calls,
            // including the one from the timer, have no effect.
            const decided = () => resolve()
            manager?.registerOnCanvasCreatedOnce(decided)
            manager?.addEventListener("error", decided, { once: true })
            manager?.addEventListener("destroyed", decided, { once: true })
            setTimeout(decided, CANVAS_PATIENCE)
        })

    const playbackId = playbackInfo?.id
    useEffect(() => {
        if (!video || !playbackInfo || !playbackId || isAwaitingHistory) return
        if (playableId !== playbackId || startedId.current === playbackId) return
        // Set before `start`, because `restore` and `begin` read it.
        startedId.current = playbackId
        start(video, playbackInfo)
    }, [video, playbackInfo, playbackId, playableId, isAwaitingHistory, start])

    return {
        isAwaitingHistory,
        handlePlayable: () => setPlayableId(playbackId ?? null),
        /**
         * Call this when a stream ends or reloads. Otherwise the next stream wouldn't start playing if it had the same
         * id.
         */
        forgetStart: () => {
            startedId.current = null
            player.set(startedPlaybackIdAtom, null)
            setPlayableId(null)
        },
    }
}
