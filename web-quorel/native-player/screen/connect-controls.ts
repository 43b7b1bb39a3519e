import { mpvCorePausedAtom, mpvCoreStateAtom } from "@/core/state/mpv-core"
import {
    videoCoreContainerElementAtom,
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerAtom,
} from "@/core/state/video-core-ui"
import { FullscreenManager } from "@/player/picture/fullscreen-manager"
import { fullscreenManagerAtom } from "@/player/state/player-managers"
import { engineTransportAtom } from "@/player/state/player-transport"
import type { NativePlayback } from "../playback/native-playback"
import { type Store, watchAtoms } from "../playback/watch-atoms"

/**
 * Connects the controls that VideoCore and MpvCore share to the engine's video. Returns a function that disconnects
 * them.
 */
export function connectControls(playback: NativePlayback): () => void {
    const { store } = playback
    const ends = [connectMiniPlayer(playback), connectFullscreen(store)]
    store.set(engineTransportAtom, {
        get isPaused() {
            return store.get(mpvCorePausedAtom)
        },
        play: () => playback.setPaused(false),
        pause: () => playback.setPaused(true),
        seekTo: (time) => void playback.seekTo(time),
        beginSeeking: () => {},
        focus: () => store.get(videoCoreContainerElementAtom)?.focus({ preventScroll: true }),
    })
    return () => {
        for (const end of ends) end()
        store.set(engineTransportAtom, null)
    }
}

/** Synchronizes the mini-player state of `NativePlayback` with that of the shared controls. */
function connectMiniPlayer(playback: NativePlayback): () => void {
    const { store } = playback
    const ends = [
        watchAtoms(
            store,
            (get) => [get(mpvCoreStateAtom).miniPlayer],
            ([isMiniPlayer]) => {
                store.set(videoCoreMiniPlayerAtom, isMiniPlayer)
            },
        ),
        watchAtoms(
            store,
            (get) => [get(videoCoreMiniPlayerAtom)],
            ([isMiniPlayer]) => {
                playback.setMiniPlayer(isMiniPlayer)
            },
        ),
    ]
    return () => {
        for (const end of ends) end()
    }
}

function connectFullscreen(store: Store): () => void {
    const manager = new FullscreenManager((isFullscreen) => store.set(videoCoreFullscreenAtom, isFullscreen))
    store.set(fullscreenManagerAtom, manager)
    const endFollowing = watchAtoms(
        store,
        (get) => [get(videoCoreContainerElementAtom)],
        ([container]) => {
            if (container) manager.setContainer(container)
        },
    )
    return () => {
        endFollowing()
        manager.destroy()
        store.set(fullscreenManagerAtom, null)
        store.set(videoCoreFullscreenAtom, false)
    }
}
