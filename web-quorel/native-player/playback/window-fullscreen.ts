import { mpvCoreFullscreenAtom } from "@/core/state/mpv-core"
import type { NativePlayback } from "./native-playback"

/** Sets full screen for the whole window, or toggles it if `isWanted` is omitted. */
export function toggleFullscreen({ store }: NativePlayback, isWanted = !store.get(mpvCoreFullscreenAtom)): void {
    window.desktopBridge?.window.setFullscreen(isWanted)
}

/** Forwards the window's full-screen state to the page and the server. Leaves full screen when the player closes. */
export function followWindowFullscreen(playback: NativePlayback): () => void {
    const { store } = playback
    const { desktopBridge } = window
    let isFollowed = true
    const keep = (isFullscreen: boolean) => {
        if (isFollowed) store.set(mpvCoreFullscreenAtom, isFullscreen)
    }
    desktopBridge?.window.isFullscreen().then(keep, () => {})
    const unsubscribe = desktopBridge?.on("window:fullscreen", (isFullscreen) => {
        keep(isFullscreen)
        playback.sendEvent("fullscreen-changed", { fullscreen: isFullscreen })
    })
    return () => {
        unsubscribe?.()
        if (store.get(mpvCoreFullscreenAtom)) toggleFullscreen(playback, false)
        keep(false)
        isFollowed = false
    }
}
