import type { AnilistAnimeCollection, AnilistCollectionTags } from "../records/anilist-collection"
import type { AnilistAnimeDetails, AnilistStudioDetails } from "../records/anilist-details"
import type {
    AnilistListAnimeVariables,
    AnilistListRecentAiringAnimeVariables,
    AnilistPage,
} from "../records/anilist-page"
import type { AnilistStats } from "../records/anilist-stats"
import type { AnimeMedia } from "../records/anime-media"
import { API_ENDPOINTS } from "./endpoints"
import { freshWhilePrefetched } from "./entry-prefetch-freshness"
import { query } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { invalidate, type SuccessStep, success } from "./success-steps"

export const useGetAnimeCollection = query("ANILIST", "GetAnimeCollection").returns<AnilistAnimeCollection>()

export const useGetRawAnimeCollection = query("ANILIST", "GetRawAnimeCollection").returns<AnilistAnimeCollection>()

export const useGetRawAnimeCollectionTags = query(
    "ANILIST",
    "GetRawAnimeCollectionTags",
).returns<AnilistCollectionTags>()

/**
 * Makes the server reload the user's lists from AniList. This requires a POST request, because GET only returns the
 * server's copy.
 */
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
            invalidate("ANIME_ENTRIES", "GetUpcomingEpisodes"),
            (reply, body) => callback?.(reply, body),
        ],
    })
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

export const useAnilistListMissedSequels = query("ANILIST", "AnilistListMissedSequels").returnsList<AnimeMedia>()

export const useGetAniListStats = query("ANILIST", "GetAniListStats").returns<AnilistStats>()
