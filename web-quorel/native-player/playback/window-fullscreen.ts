import { mpvCoreFullscreenAtom } from "@/core/state/mpv-core"
import type { NativePlayback } from "./native-playback"

/** The whole window goes into full screen. Without a wish, it changes. */
export function toggleFullscreen({ store }: NativePlayback, isWanted = !store.get(mpvCoreFullscreenAtom)): void {
    window.desktopBridge?.window.setFullscreen(isWanted)
}

/** Keeps the page and the server told of the window's full screen, which ends with the player. */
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
