import type { PlaybackPlayVideoRequest, PlaybackStartManualTrackingRequest } from "../records/playback-request"
import { API_ENDPOINTS } from "./endpoints"
import { mutation } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { info, invalidate } from "./success-steps"

export const usePlaybackPlayVideo = mutation("PLAYBACK_MANAGER", "PlaybackPlayVideo").sends<PlaybackPlayVideoRequest>()

/** The server responds with the media ID of the anime whose progress it has updated. */
export const usePlaybackSyncCurrentProgress = mutation("PLAYBACK_MANAGER", "PlaybackSyncCurrentProgress").sends<
    void,
    number
>({
    onSuccess: [
        invalidate("ANIME_ENTRIES", "GetAnimeEntry", (mediaId: number | undefined) => mediaId),
        invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
        invalidate("ANILIST", "GetAnimeCollection"),
    ],
})

/** `about` identifies what is playing and becomes part of the mutation key. */
export function usePlaybackPlayNextEpisode(...about: unknown[]) {
    return useOperationMutation(API_ENDPOINTS.PLAYBACK_MANAGER.PlaybackPlayNextEpisode, { about })
}

/** `about` identifies what is playing and becomes part of the mutation key. */
export function usePlaybackCancelCurrentPlaylist(...about: unknown[]) {
    return useOperationMutation(API_ENDPOINTS.PLAYBACK_MANAGER.PlaybackCancelCurrentPlaylist, {
        about,
        onSuccess: [info("Cancelling playlist")],
    })
}

/** `about` identifies what is playing and becomes part of the mutation key. */
export function usePlaybackPlaylistNext(...about: unknown[]) {
    return useOperationMutation(API_ENDPOINTS.PLAYBACK_MANAGER.PlaybackPlaylistNext, {
        about,
        onSuccess: [info("Loading next file")],
    })
}

export const usePlaybackStartManualTracking = mutation(
    "PLAYBACK_MANAGER",
    "PlaybackStartManualTracking",
).sends<PlaybackStartManualTrackingRequest>()

export const usePlaybackCancelManualTracking = mutation("PLAYBACK_MANAGER", "PlaybackCancelManualTracking").sends()
