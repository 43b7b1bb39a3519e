import { atom } from "jotai"
import type { MpvCorePlaybackInfo, SkipData } from "../records/playback-info"

export interface MpvCoreState {
    /** Whether the player is open. */
    active: boolean
    playbackInfo: MpvCorePlaybackInfo | null
    playbackError: string | null
    /** Message that is shown while the stream loads or ends. */
    loadingState: string | null
    miniPlayer: boolean
}

const stateAtom = atom<MpvCoreState>({
    active: false,
    playbackInfo: null,
    playbackError: null,
    loadingState: null,
    miniPlayer: false,
})

/** State of the native player. To change the state, pass a function that modifies the given copy. */
export const mpvCoreStateAtom = atom(
    (get) => get(stateAtom),
    (get, set, change: (state: MpvCoreState) => void) => {
        const state = { ...get(stateAtom) }
        change(state)
        set(stateAtom, state)
    },
)

/** An entry of mpv's track list. It can contain other mpv properties that aren't declared here. */
export interface MpvTrack {
    /** Unique only among tracks of the same type. */
    id: number
    type: "audio" | "video" | "sub" | "subtitle"
    title?: string
    lang?: string
    codec?: string
    selected?: boolean
    [property: string]: unknown
}

/** State of mpv's cache. It can contain other mpv properties that aren't declared here. */
export interface MpvCacheState {
    /** True while playback waits for data. */
    underrun?: boolean
    "cache-buffering-state"?: number
    /** In seconds. */
    "cache-duration"?: number
    /** In seconds. */
    "seekable-ranges"?: { start?: number; end?: number }[]
    "fw-bytes"?: number
    "total-bytes"?: number
    [property: string]: unknown
}

// MpvCore uses VideoCore's atoms for these values. They're only available inside the player: see `playerAtom`.
export {
    videoCoreBufferedEndAtom as mpvCoreBufferedEndAtom,
    videoCoreBufferingAtom as mpvCoreBufferingAtom,
    videoCoreCurrentTimeAtom as mpvCorePositionAtom,
    videoCoreDurationAtom as mpvCoreDurationAtom,
    videoCorePausedAtom as mpvCorePausedAtom,
} from "./video-core-ui"

export const mpvCoreTracksAtom = atom<MpvTrack[]>([])
export const mpvCoreCacheStateAtom = atom<MpvCacheState | null>(null)
/** Numbers of dropped frames, keyed by the name of mpv's counter. */
export const mpvCoreFrameDropsAtom = atom<Record<string, number>>({})

/** Times of the opening and the ending. */
export const mpvCoreSkipDataAtom = atom<SkipData | null>(null)

/** Whether the window is in full screen. Always false while the native player is closed. */
export const mpvCoreFullscreenAtom = atom(false)
export const mpvCorePipAtom = atom(false)
