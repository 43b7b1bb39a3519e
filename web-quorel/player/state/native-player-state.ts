import { atom } from "jotai"
import type { NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"

/** The player that the server opens. It steps back for a player inside a page. */
export const NATIVE_PLAYER_ID = "native-player"

/** A player inside a page has the place. */
export const isPagePlayerActiveAtom = atom(
    (get) => (get(videoCoreActivePlayerIdAtom) ?? NATIVE_PLAYER_ID) !== NATIVE_PLAYER_ID,
)

/** What the player shows that the server opens. */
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

/** What both players say while they close. */
export const ENDING_STREAM = "Ending stream..."

/** Ends the stream that the server opened, from wherever that is asked; null while no player is there for it. */
export const endNativePlaybackAtom = atom<{ end: () => void } | null>(null)
