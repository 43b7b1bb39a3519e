import { toast } from "../browser/toast"
import type {
    LocalAddTrackedMediaRequest,
    LocalRemoveTrackedMediaRequest,
    LocalSetHasLocalChangesRequest,
    SetOfflineModeRequest,
    TrackedMediaItem,
} from "../records/offline-sync"
import { mutation, query } from "./hook-factories"
import { info, invalidate, success } from "./success-steps"

const refetchTrackedMedia = [
    invalidate("LOCAL", "LocalGetTrackedMediaItems"),
    invalidate("LOCAL", "LocalGetSyncQueueState"),
    invalidate("LOCAL", "LocalGetIsMediaTracked"),
    invalidate("LOCAL", "LocalGetLocalStorageSize"),
]

export const useLocalGetTrackedMediaItems = query("LOCAL", "LocalGetTrackedMediaItems").returnsList<TrackedMediaItem>({
    gcTime: 0,
})

export const useLocalAddTrackedMedia = mutation("LOCAL", "LocalAddTrackedMedia").sends<LocalAddTrackedMediaRequest>({
    onSuccess: [success("Added media for offline syncing")],
    refetches: refetchTrackedMedia,
})

export const useLocalRemoveTrackedMedia = mutation(
    "LOCAL",
    "LocalRemoveTrackedMedia",
).sends<LocalRemoveTrackedMediaRequest>({
    onSuccess: [...refetchTrackedMedia, success("Removed offline data")],
})

/** Whether the media is saved for offline use. */
export const useLocalGetIsMediaTracked = query("LOCAL", "LocalGetIsMediaTracked").returns<boolean>()

export const useLocalSyncData = mutation("LOCAL", "LocalSyncData").sends({
    onSuccess: [info("Syncing local data...")],
})

/** Says nothing of its success: the changes still have to be settled. */
export const useLocalSyncAnilistData = mutation("LOCAL", "LocalSyncAnilistData").sends({
    onSuccess: [
        invalidate("LOCAL", "LocalGetTrackedMediaItems"),
        invalidate("ANILIST", "GetAnimeCollection"),
        invalidate("ANILIST", "GetRawAnimeCollection"),
        invalidate("ANILIST", "GetRawAnimeCollectionTags"),
        invalidate("MANGA", "GetAnilistMangaCollection"),
        invalidate("MANGA", "GetRawAnilistMangaCollection"),
        invalidate("MANGA", "GetRawAnilistMangaCollectionTags"),
        invalidate("MANGA", "GetMangaCollection"),
        invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
        invalidate("ANIME_ENTRIES", "GetAnimeEntry"),
        invalidate("MANGA", "GetMangaEntry"),
        invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
        invalidate("LOCAL", "LocalGetLocalStorageSize"),
    ],
})

/** Whether there are changes that were made offline and not uploaded yet. */
export const useLocalGetHasLocalChanges = query("LOCAL", "LocalGetHasLocalChanges").returns<boolean>()

export const useLocalSetHasLocalChanges = mutation(
    "LOCAL",
    "LocalSetHasLocalChanges",
).sends<LocalSetHasLocalChangesRequest>({
    onSuccess: [invalidate("LOCAL", "LocalGetHasLocalChanges")],
})

/** The size of the saved data, formatted. */
export const useLocalGetLocalStorageSize = query("LOCAL", "LocalGetLocalStorageSize").returns<string>()

/** Uploads the lists of a user without an AniList account to AniList. */
export const useLocalSyncSimulatedDataToAnilist = mutation("LOCAL", "LocalSyncSimulatedDataToAnilist").sends({
    onSuccess: [success("Updated Anilist data")],
})

/** The whole page loads anew, so that nothing of the other mode stays in its caches. */
export const useSetOfflineMode = mutation("LOCAL", "SetOfflineMode").sends<SetOfflineModeRequest, boolean>({
    onSuccess: [
        (isOffline) => {
            toast.success(isOffline ? "Offline mode enabled" : "Offline mode disabled")
            location.assign(isOffline ? "/offline" : "/")
        },
    ],
})
