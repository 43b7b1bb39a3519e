import { atom } from "jotai"
import type { NativePlayerPlaybackInfo } from "@/core/records/playback-info"

/** The player that the server opens. It steps back for a player inside a page. */
export const NATIVE_PLAYER_ID = "native-player"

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

/** Ends the stream that the server opened, from wherever that is asked; null while no player is there for it. */
export const endNativePlaybackAtom = atom<{ end: () => void } | null>(null)

/** The user has asked for a film from a page, and not from the player: it opens in full size. */
export const isAskedFromPageAtom = atom(false)
