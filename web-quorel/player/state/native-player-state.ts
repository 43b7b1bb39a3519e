import { atom } from "jotai"
import type { NativePlayerPlaybackInfo } from "@/core/records/playback-info"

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
