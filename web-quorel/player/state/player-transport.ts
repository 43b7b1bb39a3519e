import { atom } from "jotai"
import { playerAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { canOnlyBeginAnew } from "../stream/byte-ranges"

/** What the controls steer, whoever plays the film. Times are in seconds. */
export interface PlayerTransport {
    readonly isPaused: boolean
    /** There is no way to any other moment than the first. */
    readonly canOnlyBeginAnew?: boolean
    play: () => void
    pause: () => void
    seekTo: (time: number) => void
    /** The user has begun to drag along the timeline. */
    beginSeeking: () => void
    /** Takes the keyboard back from a panel that has closed. */
    focus: () => void
}

/** For a film that no video element of the page plays. */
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
        get canOnlyBeginAnew() {
            return canOnlyBeginAnew(video)
        },
        play: () => void video.play().catch(() => {}),
        pause: () => video.pause(),
        seekTo: (time) => {
            video.currentTime = time
        },
        // Who listens learns of it when the drag begins, and not only when it ends.
        beginSeeking: () => void video.dispatchEvent(new Event("seeking")),
        focus: () => video.focus({ preventScroll: true }),
    }
}
