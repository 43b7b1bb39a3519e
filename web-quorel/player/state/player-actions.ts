import { atom } from "jotai"
import { playerAtom, videoCoreCurrentTimeAtom, videoCoreDurationAtom } from "@/core/state/video-core-ui"
import { isFollowingHostAtom } from "@/playback/covena/covena-state"
import { formatPlaybackTime, isKnownDuration } from "../logic/playback-time"
import { showOverlayFeedbackAtom } from "./overlay-feedback"
import { playerTransportAtom } from "./player-transport"

interface SeekPayload {
    /** Seconds. */
    time: number
    /** Shows the new position over the video. */
    flashTime?: boolean
}

export type PlayerAction =
    | { type: "seekTo"; payload: SeekPayload }
    /** Seeks by `time`, relative to the current position. */
    | { type: "seek"; payload: SeekPayload }
    /**
     * `flashIcon` shows a play or pause icon over the video. The play button doesn't need this, because its own icon
     * changes.
     */
    | { type: "togglePlay"; flashIcon?: boolean }

/** Whether the user has already seen the message that this video doesn't support seeking. */
export const isSeekErrorShownAtom = playerAtom(false)

const tellSeekRefusalAtom = atom(null, (get, set) => {
    if (get(isSeekErrorShownAtom)) return
    set(isSeekErrorShownAtom, true)
    const message = "Can't jump: the server sends this video only from its beginning"
    set(showOverlayFeedbackAtom, { message, duration: 4000 })
})

/** Seeks, resumes or pauses the video, whichever player plays it. Returns false if that wasn't possible. */
export const videoCoreActionAtom = atom(null, (get, set, action: PlayerAction): boolean => {
    const transport = get(playerTransportAtom)
    if (!transport) return false
    if (action.type === "togglePlay") {
        const { isPaused } = transport
        // If a guest in a watch party paused the video, the server would resume it.
        if (!isPaused && get(isFollowingHostAtom)) {
            set(showOverlayFeedbackAtom, { message: "Only the host can pause", duration: 1500 })
            return false
        }
        if (isPaused) transport.play()
        else transport.pause()
        if (action.flashIcon) set(showOverlayFeedbackAtom, { type: "icon", message: isPaused ? "PLAY" : "PAUSE" })
        return true
    }

    const duration = get(videoCoreDurationAtom)
    if (!isKnownDuration(duration)) return false
    // This atom already includes recent seeks whose new position the player hasn't reported yet.
    const from = action.type === "seek" ? get(videoCoreCurrentTimeAtom) : 0
    const target = Math.min(Math.max(from + action.payload.time, 0), duration)
    if (transport.canOnlyRestart && target > 0) {
        set(tellSeekRefusalAtom)
        return false
    }
    transport.seekTo(target)
    set(videoCoreCurrentTimeAtom, target)
    if (action.payload.flashTime) {
        set(showOverlayFeedbackAtom, { message: `${formatPlaybackTime(target)} / ${formatPlaybackTime(duration)}` })
    }
    return true
})
