import { atom } from "jotai"
import type { MpvCorePlaybackInfo, SkipData } from "../records/playback-info"

export interface MpvCoreState {
    /** The player is open. */
    active: boolean
    playbackInfo: MpvCorePlaybackInfo | null
    playbackError: string | null
    /** What is said while the stream loads. */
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

/** Written with a function that changes a copy of the state. */
export const mpvCoreStateAtom = atom(
    (get) => get(stateAtom),
    (get, set, change: (state: MpvCoreState) => void) => {
        const state = { ...get(stateAtom) }
        change(state)
        set(stateAtom, state)
    },
)

/** An entry of the engine's track list; it has further members, named as the engine names its properties. */
export interface MpvTrack {
    /** Counted for each type. */
    id: number
    type: "audio" | "video" | "sub" | "subtitle"
    title?: string
    lang?: string
    codec?: string
    selected?: boolean
    [property: string]: unknown
}

/** The engine's cache; it has further members, named as the engine names its properties. */
export interface MpvCacheState {
    /** Playback waits for data. */
    underrun?: boolean
    "cache-buffering-state"?: number
    /** Seconds. */
    "cache-duration"?: number
    /** Seconds. */
    "seekable-ranges"?: { start?: number; end?: number }[]
    "fw-bytes"?: number
    "total-bytes"?: number
    [property: string]: unknown
}

// What every player knows of its film. Outside of the player they hold nothing.
export {
    videoCoreBufferedEndAtom as mpvCoreBufferedEndAtom,
    videoCoreBufferingAtom as mpvCoreBufferingAtom,
    videoCoreCurrentTimeAtom as mpvCorePositionAtom,
    videoCoreDurationAtom as mpvCoreDurationAtom,
    videoCorePausedAtom as mpvCorePausedAtom,
} from "./video-core-ui"

export const mpvCoreTracksAtom = atom<MpvTrack[]>([])
export const mpvCoreCacheStateAtom = atom<MpvCacheState | null>(null)
/** Counters of dropped frames, by name. */
export const mpvCoreFrameDropsAtom = atom<Record<string, number>>({})

/** Where the opening and the ending are. */
export const mpvCoreSkipDataAtom = atom<SkipData | null>(null)

/** The window is in full screen for the native player. */
export const mpvCoreFullscreenAtom = atom(false)
export const mpvCorePipAtom = atom(false)
