import { useIsMutating } from "@tanstack/react-query"
import type { AnilistAnimeCollection, AnilistCollectionTags } from "../records/anilist-collection"
import type { AnilistAnimeDetails, AnilistStudioDetails } from "../records/anilist-details"
import type {
    AnilistListAnimeVariables,
    AnilistListRecentAiringAnimeVariables,
    AnilistPage,
} from "../records/anilist-page"
import type { AnilistStats } from "../records/anilist-stats"
import type { AnimeMedia } from "../records/anime-media"
import type {
    DeleteAnilistListEntryRequest,
    EditAnilistListEntryRequest,
    EntryListData,
    EntryType,
} from "../records/list-entry"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { freshWhilePrefetched } from "./entry-prefetch-freshness"
import { query } from "./hook-factories"
import { listEntryRecord, loadListEntry } from "./load-list-entry"
import { loadRecord } from "./load-record"
import { useOperationMutation } from "./operation-mutation"
import { useRecordChange } from "./record-change"
import { invalidate, type SuccessStep, success } from "./success-steps"

export const useGetAnimeCollection = query("ANILIST", "GetAnimeCollection").returns<AnilistAnimeCollection>()

export const useGetRawAnimeCollection = query("ANILIST", "GetRawAnimeCollection").returns<AnilistAnimeCollection>()

export const useGetRawAnimeCollectionTags = query(
    "ANILIST",
    "GetRawAnimeCollectionTags",
).returns<AnilistCollectionTags>()

/** The operation that reads the collection has the server fetch it anew when it is sent as a POST. */
export function useRefreshAnimeCollection(callback?: SuccessStep) {
    const operation = API_ENDPOINTS.ANILIST.GetAnimeCollection
    return useOperationMutation(operation, {
        method: operation.methods[1],
        onSuccess: [
            success("AniList is up-to-date"),
            invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
            invalidate("ANILIST", "GetAnimeCollection"),
            invalidate("ANILIST", "GetRawAnimeCollection"),
            invalidate("ANILIST", "GetRawAnimeCollectionTags"),
            invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
            invalidate("MANGA", "GetRawAnilistMangaCollection"),
            invalidate("MANGA", "GetRawAnilistMangaCollectionTags"),
            invalidate("MANGA", "GetMangaCollection"),
            invalidate("ANIME_ENTRIES", "GetAnimeEntry"),
            invalidate("MANGA", "GetMangaEntry"),
            invalidate("ANIME_COLLECTION", "GetAnimeCollectionSchedule"),
            (reply, body) => callback?.(reply, body),
        ],
    })
}

/**
 * The whole new entry, made of the one that the server has now, which is null while the media is on no list. Nothing
 * leaves it as it is.
 */
export type ListEntryChange = (
    current: EntryListData | null,
) => Omit<EditAnilistListEntryRequest, "mediaId" | "type"> | undefined

/** An edit that is a part of a save shows no toast: whoever sends the parts speaks for them. */
export function useEditAnilistListEntry(mediaId: number, type: EntryType = "anime", showToast = true) {
    return useRecordChange(API_ENDPOINTS.ANILIST.EditAnilistListEntry, {
        record: listEntryRecord(mediaId),
        about: [String(mediaId)],
        build: async (change: ListEntryChange) => {
            const entry = change(await loadListEntry(mediaId, type))
            return entry && { mediaId, ...entry, type }
        },
        onSuccess: showToast ? [success("Entry updated")] : [],
        refetches: refetchListEntry(mediaId, type),
    })
}

export function useDeleteAnilistListEntry(mediaId: number, type: EntryType, callback: SuccessStep) {
    return useOperationMutation<unknown, DeleteAnilistListEntryRequest>(API_ENDPOINTS.ANILIST.DeleteAnilistListEntry, {
        about: [String(mediaId)],
        onSuccess: [success("Entry deleted"), ...refetchListEntry(mediaId, type), callback],
    })
}

/** Whether an answer to a change of the user's list entry is awaited, wherever on the page it was made. */
export function useIsListEntryChanging(mediaId: PathValue): boolean {
    const { EditAnilistListEntry, DeleteAnilistListEntry } = API_ENDPOINTS.ANILIST
    const edits = useIsMutating({ mutationKey: [EditAnilistListEntry.key, String(mediaId)] })
    const deletions = useIsMutating({ mutationKey: [DeleteAnilistListEntry.key, String(mediaId)] })
    return edits + deletions > 0
}

function refetchListEntry(mediaId: PathValue, type: EntryType): SuccessStep[] {
    switch (type) {
        case "anime":
            return [
                invalidate("ANIME_ENTRIES", "GetAnimeEntry", () => mediaId),
                invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
                invalidate("ANILIST", "GetAnimeCollection"),
                invalidate("ANILIST", "GetRawAnimeCollection"),
                invalidate("ANILIST", "GetRawAnimeCollectionTags"),
            ]
        case "manga":
            return [
                invalidate("MANGA", "GetMangaEntry", () => mediaId),
                invalidate("MANGA", "GetAnilistMangaCollection"),
                invalidate("MANGA", "GetRawAnilistMangaCollection"),
                invalidate("MANGA", "GetRawAnilistMangaCollectionTags"),
                invalidate("MANGA", "GetMangaCollection"),
            ]
        default:
            return []
    }
}

export const useGetAnilistAnimeDetails = query("ANILIST", "GetAnilistAnimeDetails").returns<AnilistAnimeDetails>({
    staleTime: freshWhilePrefetched("anime"),
})

export const useGetAnilistStudioDetails = query("ANILIST", "GetAnilistStudioDetails").returns<AnilistStudioDetails>()

export const useAnilistListAnime = query("ANILIST", "AnilistListAnime")
    .sends<AnilistListAnimeVariables>()
    .returns<AnilistPage>()

export const useAnilistListRecentAiringAnime = query("ANILIST", "AnilistListRecentAiringAnime")
    .sends<AnilistListRecentAiringAnimeVariables>()
    .returns<AnilistPage>()

export const useAnilistListMissedSequels = query("ANILIST", "AnilistListMissedSequels").returns<AnimeMedia[]>()

export const useGetAniListStats = query("ANILIST", "GetAniListStats").returns<AnilistStats>()

/** Whether the server asks AniList. Otherwise it answers from its cache only. */
export const useGetAnilistCacheLayerStatus = query("ANILIST", "GetAnilistCacheLayerStatus").returns<boolean>({
    gcTime: 0,
})

const loadCacheLayerStatus = loadRecord("ANILIST", "GetAnilistCacheLayerStatus").returns<boolean>()

/** Takes whether the server shall ask AniList. The operation only says to do the opposite of what it does. */
export function useToggleAnilistCacheLayerStatus() {
    return useRecordChange(API_ENDPOINTS.ANILIST.ToggleAnilistCacheLayerStatus, {
        record: "anilist-cache-layer",
        build: async (asksAnilist: boolean) => ((await loadCacheLayerStatus()) === asksAnilist ? undefined : {}),
        refetches: [invalidate("ANILIST", "GetAnilistCacheLayerStatus")],
    })
}
