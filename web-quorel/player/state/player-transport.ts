import { atom } from "jotai"
import { playerAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { canOnlyRestart } from "../stream/byte-ranges"

/** Lets the controls play, pause and seek, whichever player plays the video. Times are in seconds. */
export interface PlayerTransport {
    readonly isPaused: boolean
    /** True if the only possible seek is to the start. */
    readonly canOnlyRestart?: boolean
    play: () => void
    pause: () => void
    seekTo: (time: number) => void
    /** Called when the user starts to drag on the timeline. */
    beginSeeking: () => void
    /** Moves the keyboard focus back to the player, such as after a panel has closed. */
    focus: () => void
}

/** Set by the native player, whose engine controls playback. The page only shows the engine's frames. */
export const engineTransportAtom = playerAtom<PlayerTransport | null>(null)

export const playerTransportAtom = atom((get) => {
    const video = get(videoCoreVideoElementAtom)
    return get(engineTransportAtom) ?? (video && createElementTransport(video))
})

function createElementTransport(video: HTMLVideoElement): PlayerTransport {
    return {
        get isPaused() {
            return video.paused
        },
        get canOnlyRestart() {
            return canOnlyRestart(video)
        },
        play: () => void video.play().catch(() => {}),
        pause: () => video.pause(),
        seekTo: (time) => {
            video.currentTime = time
        },
        // Notify listeners when the drag starts. The element itself sends "seeking" only when the drag ends.
        beginSeeking: () => void video.dispatchEvent(new Event("seeking")),
        focus: () => video.focus({ preventScroll: true }),
    }
}
