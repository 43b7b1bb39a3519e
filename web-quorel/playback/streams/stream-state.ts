import { atom } from "jotai"
import type { DebridStreamState } from "@/core/records/debrid"
import type {
    StreamAutoSelectStatus,
    TorrentstreamLoadingData,
    TorrentstreamStatus,
} from "@/core/records/torrent-stream"
import { mpvCorePositionAtom, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { videoCoreMiniPlayerActiveAtom } from "@/core/state/video-core-ui"
import { nativePlayerStateAtom } from "@/player/state/native-player-state"

// How far the server is with the stream that was asked for. One listener writes it, for whoever shows it.

/** What the server does until the torrent plays. */
export const torrentstreamLoadingStateAtom = atom<TorrentstreamLoadingData["state"]>(undefined)
/** The name of the torrent that it does that with. */
export const torrentBeingLoadedAtom = atom<string | null | undefined>(undefined)
/** A torrent's stream is there, whether it plays or not. */
export const torrentstreamLoadedAtom = atom(false)
export const torrentstreamStatusAtom = atom<TorrentstreamStatus | null | undefined>(undefined)
/** While a debrid stream is prepared. */
export const debridStreamStateAtom = atom<DebridStreamState | undefined>(undefined)
/** What the server says of its choice among torrents. */
export const streamAutoSelectStatusAtom = atom<StreamAutoSelectStatus | undefined>(undefined)
/** The last stream that was prepared has begun. */
export const streamStartedPlayingAtom = atom(false)

export const streamStatusPillMinimizedAtom = atom(true)

/** The figures of the torrent that is there to play. */
export const streamedTorrentStatusAtom = atom((get) =>
    get(torrentstreamLoadedAtom) ? get(torrentstreamStatusAtom) : undefined,
)

/** The player that the server opened; of two, one is ever open. */
const serverPlayerAtom = atom((get) => {
    const mpv = get(mpvCoreStateAtom)
    if (mpv.active) {
        return { isMini: mpv.miniPlayer, isLoading: !!mpv.loadingState && get(mpvCorePositionAtom) === 0 }
    }
    const { active, loadingState } = get(nativePlayerStateAtom)
    return active ? { isMini: get(videoCoreMiniPlayerActiveAtom), isLoading: !!loadingState } : null
})

export const isServerPlayerOpenAtom = atom((get) => get(serverPlayerAtom) !== null)

/** The window tells how it goes with the stream, but not over a film that has begun. */
export const streamStatusPillShownAtom = atom((get) => {
    const loadingState = get(torrentstreamLoadingStateAtom)
    const isUnderWay =
        !!get(streamAutoSelectStatusAtom)?.active ||
        (!!loadingState && loadingState !== "SENDING_STREAM_TO_MEDIA_PLAYER") ||
        !!get(streamedTorrentStatusAtom) ||
        !!get(debridStreamStateAtom)
    const player = get(serverPlayerAtom)
    const isOverFilm = !!player && !player.isMini && (!player.isLoading || get(streamStartedPlayingAtom))
    return isUnderWay && !isOverFilm
})
