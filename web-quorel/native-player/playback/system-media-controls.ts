import { resolveLocalAssetsUrl } from "@/core/api/asset-urls"
import type { MpvCorePlaybackInfo } from "@/core/records/playback-info"
import { mpvCoreDurationAtom, mpvCorePausedAtom, mpvCorePositionAtom, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { mpvCorePlaybackRateAtom } from "@/core/state/mpv-core-settings"
import { videoCoreActionAtom } from "@/player/state/player-actions"
import { withApostrophes } from "@/ui/media/media-text"
import type { NativePlayback } from "./native-playback"
import { watchAtoms } from "./watch-atoms"

/** Number of seconds that the forward and backward buttons skip. */
const STEP = 10

/** Shows the current video in the system's media controls and handles their buttons. */
export function syncSystemMediaControls(playback: NativePlayback): () => void {
    if (!("mediaSession" in navigator)) return () => {}
    const { mediaSession } = navigator
    const ends = [handleActions(playback), publishVideo(playback), publishPosition(playback)]
    return () => {
        for (const end of ends) end()
        mediaSession.playbackState = "none"
        mediaSession.setPositionState?.()
    }
}

function handleActions(playback: NativePlayback): () => void {
    const actions: { [Action in MediaSessionAction]?: MediaSessionActionHandler } = {
        play: () => playback.setPaused(false),
        pause: () => {
            if (!playback.store.get(mpvCorePausedAtom)) playback.store.set(videoCoreActionAtom, { type: "togglePlay" })
        },
        seekforward: () => playback.seekBy(STEP),
        seekbackward: () => playback.seekBy(-STEP),
        seekto: ({ seekTime }) => {
            if (seekTime != null) void playback.seekTo(seekTime)
        },
    }
    const set = (isHandled: boolean) => {
        for (const [action, handler] of Object.entries(actions)) {
            navigator.mediaSession.setActionHandler(action as MediaSessionAction, isHandled ? handler : null)
        }
    }
    set(true)
    return () => set(false)
}

function publishVideo({ store }: NativePlayback): () => void {
    return watchAtoms(
        store,
        (get) => [get(mpvCoreStateAtom).playbackInfo],
        ([info]) => {
            if (!info) return
            navigator.mediaSession.metadata = new MediaMetadata(describeVideo(info))
            return () => {
                navigator.mediaSession.metadata = null
            }
        },
    )
}

function publishPosition({ store }: NativePlayback): () => void {
    return watchAtoms(
        store,
        (get) => [
            get(mpvCorePausedAtom),
            get(mpvCoreDurationAtom),
            get(mpvCorePlaybackRateAtom),
            // Whole seconds are enough, because the system advances the position itself between updates.
            Math.floor(get(mpvCorePositionAtom)),
        ],
        ([isPaused, duration, playbackRate, position]) => {
            navigator.mediaSession.playbackState = isPaused ? "paused" : "playing"
            // `setPositionState` throws if the position is beyond the duration.
            navigator.mediaSession.setPositionState?.({
                duration,
                playbackRate: playbackRate || 1,
                position: Math.min(position, duration),
            })
        },
    )
}

function describeVideo({ episode, media, localFile }: MpvCorePlaybackInfo): MediaMetadataInit {
    const { userPreferred, romaji, english } = media?.title ?? {}
    const picture = episode?.episodeMetadata?.image || media?.coverImage?.large || media?.coverImage?.medium
    return {
        title: withApostrophes(episode?.displayTitle) || localFile?.name || "Tovarin",
        artist: withApostrophes(userPreferred || romaji || english) || "Anime",
        artwork: picture ? [{ src: resolveLocalAssetsUrl(picture), sizes: "512x512", type: "image/webp" }] : [],
    }
}
