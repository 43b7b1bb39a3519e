import { refetchAfterPlayback } from "@/core/api/after-playback"
import { createLogger } from "@/core/browser/logger"
import { onWindowLeft } from "@/core/browser/window-left"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { mpvCorePausedAtom, mpvCorePipAtom, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { endNativePlaybackAtom } from "@/player/state/native-player-state"
import { keepDebanding, keepShaders, keepSubtitleStyle, keepVolumeBoost } from "./engine-preferences"
import type { NativePlayback } from "./native-playback"
import { nativeEngineAtom } from "./playback-values"
import { keepSystemMediaControls } from "./system-media-controls"
import { watchAtoms } from "./watch-atoms"
import { followWindowFullscreen } from "./window-fullscreen"

const log = createLogger("MPV CORE")

const STATUS_INTERVAL = 1000

/** What goes on for as long as the player is open. */
const TIES = [
    tellStatus,
    refreshCards,
    offerEnding,
    keepVolumeBoost,
    keepSubtitleStyle,
    keepDebanding,
    keepShaders,
    followWindowFullscreen,
    stepBack,
    restWithWindow,
    keepSystemMediaControls,
    keepDisplayAwake,
]

/** Ties the player to everything around it, each time that it opens. */
export function tiePlayback(playback: NativePlayback): () => void {
    return watchAtoms(
        playback.store,
        (get) => [get(mpvCoreStateAtom).active],
        ([isOpen]) => {
            if (!isOpen) return
            const ends = TIES.map((tie) => tie(playback))
            return () => {
                for (const end of ends) end()
            }
        },
    )
}

function tellStatus(playback: NativePlayback): () => void {
    return watchAtoms(
        playback.store,
        // While the socket is down they would only fill the queue.
        (get) => [get(mpvCoreStateAtom).playbackInfo?.id, get(websocketConnectedAtom)],
        ([id, isConnected]) => {
            if (id === undefined || !isConnected) return
            const timer = setInterval(() => playback.sendEvent("status", playback.getStatus()), STATUS_INTERVAL)
            return () => clearInterval(timer)
        },
    )
}

/** The position has moved with each film, and when the page shows again beside a small player. */
function refreshCards({ store }: NativePlayback): () => void {
    return watchAtoms(
        store,
        (get) => [get(mpvCoreStateAtom).playbackInfo?.id, get(mpvCoreStateAtom).miniPlayer],
        () => {
            refetchAfterPlayback()
        },
    )
}

/** Whoever stops the stream elsewhere also ends it here. */
function offerEnding(playback: NativePlayback): () => void {
    playback.store.set(endNativePlaybackAtom, { end: () => playback.terminate() })
    return () => playback.store.set(endNativePlaybackAtom, null)
}

/** A film that the user starts in a page takes this one's place. */
function stepBack(playback: NativePlayback): () => void {
    const inPage = playback.store.get(videoCoreActivePlayerIdAtom)
    return watchAtoms(
        playback.store,
        (get) => [get(videoCoreActivePlayerIdAtom)],
        ([id]) => {
            if (id !== null && id !== inPage) playback.dismiss()
        },
    )
}

/** In a window of its own, the picture stays to be seen. A film that loads looks for the user when it begins. */
function restWithWindow(playback: NativePlayback): () => void {
    return onWindowLeft(() => {
        const { film, store } = playback
        const isDecidedLater = film && !film.isSettled && !film.info.isCovenaWatchParty
        if (!isDecidedLater && !store.get(mpvCorePipAtom)) playback.setPaused(true)
    })
}

function keepDisplayAwake({ store }: NativePlayback): () => void {
    const blocker = window.desktopBridge?.powerSaveBlocker
    return watchAtoms(
        store,
        (get) => [get(nativeEngineAtom) !== null && !get(mpvCorePausedAtom)],
        ([isPlaying]) => {
            if (!isPlaying || !blocker) return
            const started = blocker.start()
            started.catch((error: unknown) => log.error("Failed to start power save blocker", error))
            return () => {
                started
                    .then((id) => blocker.stop(id))
                    .catch((error: unknown) => log.error("Failed to stop power save blocker", error))
            }
        },
    )
}
