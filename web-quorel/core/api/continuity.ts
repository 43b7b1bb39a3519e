import { useCallback } from "react"
import { createLogger } from "../browser/logger"
import type {
    ContinuityWatchHistory,
    ContinuityWatchHistoryItem,
    ContinuityWatchHistoryItemReply,
} from "../records/continuity"
import { useServerStatus } from "../state/server-status"
import type { PathValue } from "./endpoint-path"
import { query } from "./hook-factories"

const logger = createLogger("CONTINUITY")

/** If less than this fraction of an episode has been watched, its progress isn't shown. */
const STARTED_RATIO = 0.05
/**
 * From this fraction on, only the credits follow, so the episode's progress isn't shown and VideoCore doesn't resume
 * the episode.
 */
const WATCHED_RATIO = 0.9

export const useGetContinuityWatchHistory = query(
    "CONTINUITY",
    "GetContinuityWatchHistory",
).returns<ContinuityWatchHistory>()

const useGetContinuityWatchHistoryItem = query(
    "CONTINUITY",
    "GetContinuityWatchHistoryItem",
).returns<ContinuityWatchHistoryItemReply>()

type EpisodeInHistory = [
    history: ContinuityWatchHistory | null | undefined,
    mediaId: PathValue,
    episodeNumber: number | null | undefined,
]

/** Returns the watched percentage of an episode, or 0 if the episode is barely started or almost finished. */
export function getEpisodePercentWatched(...episode: EpisodeInHistory): number {
    const position = findPosition(...episode)
    return position ? Math.round((position.currentTime / position.duration) * 100) : 0
}

export function getEpisodeMinutesLeft(...episode: EpisodeInHistory): number {
    const position = findPosition(...episode)
    return position ? Math.round((position.duration - position.currentTime) / 60) : 0
}

function findPosition(...[history, mediaId, episodeNumber]: EpisodeInHistory) {
    const position = getPosition(mediaId ? history?.[mediaId] : undefined, episodeNumber)
    if (!position) return undefined
    const ratio = position.currentTime / position.duration
    return ratio >= STARTED_RATIO && ratio < WATCHED_RATIO ? position : undefined
}

/** The server stores only one position per anime, which may belong to another episode. */
function getPosition(
    item: ContinuityWatchHistoryItem | null | undefined,
    episodeNumber: number | null | undefined,
): { currentTime: number; duration: number } | undefined {
    if (!item?.currentTime || !item.duration || item.episodeNumber !== episodeNumber) return undefined
    return { currentTime: item.currentTime, duration: item.duration }
}

/** Loads the playback position that the server has saved for an anime, unless watch continuity is off. */
export function useEpisodeContinuity(mediaId: PathValue) {
    const isEnabled = useServerStatus()?.settings?.library?.enableWatchContinuity === true
    const { data, isLoading } = useGetContinuityWatchHistoryItem(mediaId, { enabled: isEnabled })
    const watchHistory = (isEnabled && data) || undefined

    const getEpisodeContinuitySeekTo = useCallback(
        (episodeNumber: number | null | undefined, _currentTime?: number, videoDuration?: number | null): number => {
            const position = episodeNumber ? getPosition(watchHistory?.item, episodeNumber) : undefined
            if (!position || !videoDuration) return 0
            const { currentTime, duration } = position
            if (currentTime < 0 || currentTime >= videoDuration || currentTime / duration > WATCHED_RATIO) return 0
            logger.info("Found last watched time", { currentTime, duration, episodeNumber })
            return currentTime
        },
        [watchHistory],
    )

    return {
        /** Undefined until the server has responded, and if watch continuity is off. */
        watchHistory,
        /** True while the saved position is loading. Playback should only start after that. */
        waitForWatchHistory: isEnabled && isLoading,
        shouldWaitForWatchHistory: isEnabled,
        getEpisodeContinuitySeekTo,
    }
}
