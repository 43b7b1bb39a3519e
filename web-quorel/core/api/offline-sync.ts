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

/** Returns whether the user has added the anime or manga for offline use. */
export const useLocalGetIsMediaTracked = query("LOCAL", "LocalGetIsMediaTracked").returns<boolean>()

export const useLocalSyncData = mutation("LOCAL", "LocalSyncData").sends({
    onSuccess: [info("Syncing local data...")],
})

/** Success shows no toast, because the caller shows one after it has also marked the local changes as uploaded. */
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

/** Formatted size of the data that is saved for offline use. */
export const useLocalGetLocalStorageSize = query("LOCAL", "LocalGetLocalStorageSize").returns<string>()

/** Uploads the lists of the local account to the user's AniList account. */
export const useLocalSyncSimulatedDataToAnilist = mutation("LOCAL", "LocalSyncSimulatedDataToAnilist").sends({
    onSuccess: [success("Updated Anilist data")],
})

/** Reloads the whole page, so that no cached data from the other mode remains. */
export const useSetOfflineMode = mutation("LOCAL", "SetOfflineMode").sends<SetOfflineModeRequest, boolean>({
    onSuccess: [
        (isOffline) => {
            toast.success(isOffline ? "Offline mode enabled" : "Offline mode disabled")
            location.assign(isOffline ? "/offline" : "/")
        },
    ],
})
