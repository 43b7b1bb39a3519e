import type { Atom, PrimitiveAtom } from "jotai"
import {
    mpvCoreBufferedEndAtom,
    mpvCoreBufferingAtom,
    mpvCoreDurationAtom,
    mpvCorePausedAtom,
    mpvCorePositionAtom,
    mpvCoreStateAtom,
} from "@/core/state/mpv-core"
import { mpvCorePlaybackRateAtom } from "@/core/state/mpv-core-settings"
import {
    videoCoreBufferedAtom,
    videoCoreBufferingAtom,
    videoCoreContainerElementAtom,
    videoCoreCurrentTimeAtom,
    videoCoreDurationAtom,
    videoCoreFullscreenAtom,
    videoCoreMediaPlaybackRateAtom,
    videoCoreMiniPlayerAtom,
    videoCorePausedAtom,
} from "@/core/state/video-core-ui"
import { FullscreenManager } from "@/player/picture/fullscreen-manager"
import { fullscreenManagerAtom } from "@/player/state/player-managers"
import { engineTransportAtom } from "@/player/state/player-transport"
import type { NativePlayback } from "../playback/native-playback"
import { type Store, watchAtoms } from "../playback/watch-atoms"

/** The controls that every player has show and steer the engine's film. */
export function connectControls(playback: NativePlayback): () => void {
    const { store } = playback
    const ends = [
        copyValue(store, mpvCorePausedAtom, videoCorePausedAtom),
        copyValue(store, mpvCorePositionAtom, videoCoreCurrentTimeAtom),
        copyValue(store, mpvCoreDurationAtom, videoCoreDurationAtom),
        copyValue(store, mpvCoreBufferingAtom, videoCoreBufferingAtom),
        copyValue(store, mpvCorePlaybackRateAtom, videoCoreMediaPlaybackRateAtom),
        watchAtoms(
            store,
            (get) => [get(mpvCoreBufferedEndAtom)],
            ([end]) => {
                store.set(videoCoreBufferedAtom, { length: 1, start: () => 0, end: () => end })
            },
        ),
        connectMiniPlayer(playback),
        connectFullscreen(store),
    ]
    store.set(engineTransportAtom, {
        get isPaused() {
            return store.get(mpvCorePausedAtom)
        },
        play: () => playback.tell((engine) => engine.play()),
        pause: () => playback.tell((engine) => engine.pause()),
        seekTo: (time) => playback.seekTo(time),
        beginSeeking: () => {},
        focus: () => store.get(videoCoreContainerElementAtom)?.focus({ preventScroll: true }),
    })
    return () => {
        for (const end of ends) end()
        store.set(engineTransportAtom, null)
    }
}

function copyValue<Value>(store: Store, from: Atom<Value>, to: PrimitiveAtom<Value>): () => void {
    return watchAtoms(
        store,
        (get) => [get(from)],
        ([value]) => {
            store.set(to, () => value)
        },
    )
}

/** The server and the user both change the player's size. */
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
