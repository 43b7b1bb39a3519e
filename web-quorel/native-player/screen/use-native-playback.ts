import { createContext, useContext } from "react"
import type { NativePlayback } from "../playback/native-playback"

export const NativePlaybackContext = createContext<NativePlayback | null>(null)

/** Returns the playback that the native player's interface controls. Throws outside that interface. */
export function useNativePlayback(): NativePlayback {
    const playback = useContext(NativePlaybackContext)
    if (!playback) throw new Error("useNativePlayback must be used inside the native player's interface")
    return playback
}
