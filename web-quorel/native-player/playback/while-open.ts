import { refetchAfterPlayback } from "@/core/api/after-playback"
import { createLogger } from "@/core/browser/logger"
import { onWindowHidden } from "@/core/browser/window-hidden"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { mpvCorePausedAtom, mpvCorePipAtom, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { endServerStreamAtom } from "@/player/state/native-player-state"
import { syncDebanding, syncShaders, syncSubtitleStyle, syncVolumeBoost } from "./engine-preferences"
import type { NativePlayback } from "./native-playback"
import { nativeEngineAtom } from "./playback-values"
import { syncSystemMediaControls } from "./system-media-controls"
import { watchAtoms } from "./watch-atoms"
import { followWindowFullscreen } from "./window-fullscreen"

const log = createLogger("MPV CORE")

const STATUS_INTERVAL = 1000

/** Functions that run when the player opens. Each returns a function that runs when the player closes. */
const EFFECTS = [
    sendStatus,
    refreshCards,
    exposeTerminate,
    syncVolumeBoost,
    syncSubtitleStyle,
    syncDebanding,
    syncShaders,
    followWindowFullscreen,
    closeForPagePlayer,
    pauseWithWindow,
    syncSystemMediaControls,
    keepDisplayAwake,
]

/** Starts everything in `EFFECTS` each time the player opens. Returns a function that stops watching the player. */
export function runEffectsWhenPlayerOpens(playback: NativePlayback): () => void {
    return watchAtoms(
        playback.store,
        (get) => [get(mpvCoreStateAtom).active],
        ([isOpen]) => {
            if (!isOpen) return
            const ends = EFFECTS.map((effect) => effect(playback))
            return () => {
                for (const end of ends) end()
            }
        },
    )
}

function sendStatus(playback: NativePlayback): () => void {
    return watchAtoms(
        playback.store,
        // While the socket is disconnected, status events would only fill its queue.
        (get) => [get(mpvCoreStateAtom).playbackInfo?.id, get(websocketConnectedAtom)],
        ([id, isConnected]) => {
            if (id === undefined || !isConnected) return
            const timer = setInterval(() => playback.sendEvent("status", playback.getStatus()), STATUS_INTERVAL)
            return () => clearInterval(timer)
        },
    )
}

/**
 * Refetches the saved positions that cards show. Runs when the video changes and when the player switches to or from
 * the mini-player.
 */
function refreshCards({ store }: NativePlayback): () => void {
    return watchAtoms(
        store,
        (get) => [get(mpvCoreStateAtom).playbackInfo?.id, get(mpvCoreStateAtom).miniPlayer],
        () => {
            refetchAfterPlayback()
        },
    )
}

/** Lets other parts of the application close this player, for example when the user stops the stream elsewhere. */
function exposeTerminate(playback: NativePlayback): () => void {
    playback.store.set(endServerStreamAtom, { end: () => playback.terminate() })
    return () => playback.store.set(endServerStreamAtom, null)
}

/** Closes this player when a page opens its own player, for example for an online stream. */
function closeForPagePlayer(playback: NativePlayback): () => void {
    const inPage = playback.store.get(videoCoreActivePlayerIdAtom)
    return watchAtoms(
        playback.store,
        (get) => [get(videoCoreActivePlayerIdAtom)],
        ([id]) => {
            if (id !== null && id !== inPage) playback.dismiss()
        },
    )
}

/** Pauses when the window is hidden, except in picture-in-picture. */
function pauseWithWindow(playback: NativePlayback): () => void {
    return onWindowHidden(() => {
        const { video, store } = playback
        // When a video has loaded, `NativePlayback` checks the window itself, except in a watch party.
        const isDecidedLater = video && !video.isSettled && !video.info.isCovenaWatchParty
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
