import { atom } from "jotai"
import { atomWithReducer } from "jotai/utils"
import { type MpvCoreState, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { videoCoreMiniPlayerActiveAtom } from "@/core/state/video-core-ui"
import { ENDING_STREAM, type NativePlayerState, nativePlayerStateAtom } from "@/player/state/native-player-state"
import { followStreams, isHeardOf, type StreamEvent, type StreamRecords } from "./stream-records"

/** What is on its way, and the torrent that plays. Written with what has happened. */
export const streamRecordsAtom = atomWithReducer<StreamRecords, StreamEvent>({}, followStreams)

/**
 * The film that this page has asked for, also before a reload. One that comes to another device is none of its business,
 * unless the user says so.
 */
export const ownComingFilmAtom = atom((get) => {
    const { coming } = get(streamRecordsAtom)
    return coming?.askedBy && coming.phase !== "refused" ? coming : undefined
})

/** The user has closed the player, and the server still sends it a film. */
export const isPlayerRefusedAtom = atom((get) => get(streamRecordsAtom).player === "closed")

/** The player that opens next is for a film that was clicked in a page: it opens in full size. */
export const isAskedFromPageAtom = atom((get) => {
    const film = get(ownComingFilmAtom)
    return film?.askedBy === "page" && film.phase !== "waiting" && get(streamRecordsAtom).player !== "open"
})

/** What the server does until the torrent plays. */
export const torrentstreamLoadingStateAtom = atom((get) => get(streamRecordsAtom).coming?.loading?.state)
/** A torrent's stream is there, whether it plays or not. */
export const torrentstreamLoadedAtom = atom((get) => !!get(streamRecordsAtom).playing)
/** While a debrid stream is prepared. */
export const debridStreamStateAtom = atom((get) => get(streamRecordsAtom).coming?.debrid)
/** The figures of the torrent that is there to play. */
export const streamedTorrentStatusAtom = atom((get) => get(streamRecordsAtom).playing?.figures)

export const streamStatusPillMinimizedAtom = atom(true)

/** The player is open for a film that hasn't come yet. */
function isWaiting({ loadingState, playbackInfo, playbackError }: NativePlayerState | MpvCoreState): boolean {
    return !!loadingState && loadingState !== ENDING_STREAM && !playbackInfo && !playbackError
}

/** The player that the server opened; of two, one is ever open. */
export const serverPlayerAtom = atom((get) => {
    const mpv = get(mpvCoreStateAtom)
    if (mpv.active) {
        return {
            isMini: mpv.miniPlayer,
            isLoading: !!mpv.loadingState,
            isWaiting: isWaiting(mpv),
            filmId: mpv.playbackInfo?.id,
            filmFrom: mpv.playbackInfo?.playbackType,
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
        filmId: playbackInfo?.id,
        filmFrom: playbackInfo?.streamType,
        episode: playbackInfo?.episode,
    }
})

/** Its stream has ended for a film that has failed since: nothing comes to the player any more. */
export const isPlayerStrandedAtom = atom((get) => {
    const { coming, player } = get(streamRecordsAtom)
    return player === "left" && !coming && !!get(serverPlayerAtom)?.isWaiting
})

export const isServerPlayerOpenAtom = atom((get) => get(serverPlayerAtom) !== null)

/** What the window tells of. Over a film that has begun, that is only what was started here. */
export const shownStreamAtom = atom((get) => {
    const { coming, playing } = get(streamRecordsAtom)
    const player = get(serverPlayerAtom)
    const isOverFilm = !!player && !player.isMini && !player.isLoading
    if (coming && isHeardOf(coming) && (!isOverFilm || coming.askedBy)) return coming
    return playing?.figures && !isOverFilm ? playing : undefined
})

export const streamStatusPillShownAtom = atom((get) => get(shownStreamAtom) !== undefined)
