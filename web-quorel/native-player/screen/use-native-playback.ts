import { createContext, useContext } from "react"
import type { NativePlayback } from "../playback/native-playback"

export const NativePlaybackContext = createContext<NativePlayback | null>(null)

export function useNativePlayback(): NativePlayback {
    const playback = useContext(NativePlaybackContext)
    if (!playback) throw new Error("useNativePlayback must be used inside the native player's interface")
    return playback
}
