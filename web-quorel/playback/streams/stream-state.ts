import { atom } from "jotai"
import { atomWithReducer } from "jotai/utils"
import { type MpvCoreState, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { videoCoreMiniPlayerActiveAtom } from "@/core/state/video-core-ui"
import { ENDING_STREAM, type NativePlayerState, nativePlayerStateAtom } from "@/player/state/native-player-state"
import { hasProgress, reduceStreamRecords, type StreamEvent, type StreamRecords } from "./stream-records"

/** The video that is being prepared and the torrent that plays. Updated by dispatching events. */
export const streamRecordsAtom = atomWithReducer<StreamRecords, StreamEvent>({}, reduceStreamRecords)

/** The pending video if this page requested it and the user hasn't cancelled it, otherwise undefined. */
export const ownPendingVideoAtom = atom((get) => {
    const { pending } = get(streamRecordsAtom)
    return pending?.requestedBy && pending.phase !== "cancelled" ? pending : undefined
})

/** True if the user closed the built-in player, but the server may still send it a video. */
export const isPlayerClosedByUserAtom = atom((get) => get(streamRecordsAtom).player === "closed")

/**
 * True if a video was requested in a page, and the built-in player hasn't opened for it yet. The player then opens at
 * full size.
 */
export const isVideoRequestedFromPageAtom = atom((get) => {
    const video = get(ownPendingVideoAtom)
    return video?.requestedBy === "page" && video.phase !== "waiting" && get(streamRecordsAtom).player !== "open"
})

/** The current loading step of the pending video, if known. */
export const torrentstreamLoadingStateAtom = atom((get) => get(streamRecordsAtom).pending?.loading?.state)
/** Whether a torrent is ready to play or playing. */
export const torrentstreamLoadedAtom = atom((get) => !!get(streamRecordsAtom).playing)
/** Undefined unless a debrid stream is being prepared. */
export const debridStreamStateAtom = atom((get) => get(streamRecordsAtom).pending?.debrid)
/** Progress, seeders and speeds of the torrent that is ready to play or playing. */
export const streamedTorrentStatusAtom = atom((get) => get(streamRecordsAtom).playing?.figures)

export const streamStatusPillMinimizedAtom = atom(true)

/** Whether the player is open but hasn't received its video yet. */
function isWaiting({ loadingState, playbackInfo, playbackError }: NativePlayerState | MpvCoreState): boolean {
    return !!loadingState && loadingState !== ENDING_STREAM && !playbackInfo && !playbackError
}

/**
 * The built-in player that opens over the page, or null while it's closed. It has two implementations, VideoCore and
 * MpvCore, of which at most one is open.
 */
export const builtInPlayerAtom = atom((get) => {
    const mpv = get(mpvCoreStateAtom)
    if (mpv.active) {
        return {
            isMini: mpv.miniPlayer,
            isLoading: !!mpv.loadingState,
            isWaiting: isWaiting(mpv),
            videoId: mpv.playbackInfo?.id,
            videoFrom: mpv.playbackInfo?.playbackType,
            episode: mpv.playbackInfo?.episode,
        }
    }
    const state = get(nativePlayerStateAtom)
    const { active, loadingState, playbackInfo } = state
    if (!active) return null
    return {
        isMini: get(videoCoreMiniPlayerActiveAtom),
        isLoading: !!loadingState,
        isWaiting: isWaiting(state),
        videoId: playbackInfo?.id,
        videoFrom: playbackInfo?.streamType,
        episode: playbackInfo?.episode,
    }
})

/** True if the built-in player still waits for a stream that was replaced, although no video is pending anymore. */
export const isPlayerStrandedAtom = atom((get) => {
    const { pending, player } = get(streamRecordsAtom)
    return player === "replaced" && !pending && !!get(builtInPlayerAtom)?.isWaiting
})

export const isBuiltInPlayerOpenAtom = atom((get) => get(builtInPlayerAtom) !== null)

/**
 * The stream whose status the window shows. While a video plays at full size, only this page's own requests are shown.
 */
export const shownStreamAtom = atom((get) => {
    const { pending, playing } = get(streamRecordsAtom)
    const player = get(builtInPlayerAtom)
    const isOverVideo = !!player && !player.isMini && !player.isLoading
    if (pending && hasProgress(pending) && (!isOverVideo || pending.requestedBy)) return pending
    return playing?.figures && !isOverVideo ? playing : undefined
})

export const streamStatusPillShownAtom = atom((get) => get(shownStreamAtom) !== undefined)
