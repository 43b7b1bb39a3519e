import { atom } from "jotai"
import type { NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"

/**
 * ID of the VideoCore player that opens over the page. This player isn't rendered while a player inside a page is
 * active.
 */
export const BUILT_IN_PLAYER_ID = "native-player"

export const isPagePlayerActiveAtom = atom(
    (get) => (get(videoCoreActivePlayerIdAtom) ?? BUILT_IN_PLAYER_ID) !== BUILT_IN_PLAYER_ID,
)

/** State of the VideoCore player that opens over the page. */
export interface NativePlayerState {
    active: boolean
    playbackInfo: NativePlayerPlaybackInfo | null
    playbackError: string | null
    loadingState: string | null
}

export const NATIVE_PLAYER_INITIAL_STATE: NativePlayerState = {
    active: false,
    playbackInfo: null,
    playbackError: null,
    loadingState: null,
}

export const nativePlayerStateAtom = atom(NATIVE_PLAYER_INITIAL_STATE)

/** The `loadingState` of a closing player. Used by VideoCore and MpvCore. */
export const ENDING_STREAM = "Ending stream..."

/** Ends the stream in the built-in player. Can be null while no player is open. */
export const endServerStreamAtom = atom<{ end: () => void } | null>(null)
