import { atom } from "jotai"
import { playerAtom, videoCoreCurrentTimeAtom, videoCoreDurationAtom } from "@/core/state/video-core-ui"
import { isFollowingHostAtom } from "@/playback/covena/covena-state"
import { formatPlaybackTime, isKnownDuration } from "../logic/playback-time"
import { showOverlayFeedbackAtom } from "./overlay-feedback"
import { playerTransportAtom } from "./player-transport"

interface SeekPayload {
    /** Seconds. */
    time: number
    /** Shows the new position. */
    flashTime?: boolean
}

export type PlayerAction =
    | { type: "seekTo"; payload: SeekPayload }
    /** By so much from where the playback is. */
    | { type: "seek"; payload: SeekPayload }
    /** The icon of what happened is for the keys and the picture; a button shows it by itself. */
    | { type: "togglePlay"; flashIcon?: boolean }

/** The user knows why this film can't be sought in. */
export const isSeekRefusalToldAtom = playerAtom(false)

const tellSeekRefusalAtom = atom(null, (get, set) => {
    if (get(isSeekRefusalToldAtom)) return
    set(isSeekRefusalToldAtom, true)
    const message = "Can't jump: the server sends this film only from its beginning"
    set(showOverlayFeedbackAtom, { message, duration: 4000 })
})

/** How everything around the player seeks and pauses. Answers whether it was done. */
export const videoCoreActionAtom = atom(null, (get, set, action: PlayerAction): boolean => {
    const transport = get(playerTransportAtom)
    if (!transport) return false
    if (action.type === "togglePlay") {
        const { isPaused } = transport
        // The server would undo it.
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
    // The new time is told only after the seek, and the next step counts from here.
    const from = action.type === "seek" ? get(videoCoreCurrentTimeAtom) : 0
    const target = Math.min(Math.max(from + action.payload.time, 0), duration)
    if (transport.canOnlyBeginAnew && target > 0) {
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
