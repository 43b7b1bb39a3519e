import type { AnilistCollectionTags, AnilistMangaCollection } from "../records/anilist-collection"
import type { AnilistListMangaVariables, AnilistPage } from "../records/anilist-page"
import type {
    MangaCollection,
    MangaEntry,
    MangaEntryDetails,
    MangaLatestChapterNumbersMap,
    MangaMedia,
    MangaPreferences,
    MangaSourceRefreshJob,
} from "../records/manga"
import { freshWhilePrefetched } from "./entry-prefetch-freshness"
import { mutation, query } from "./hook-factories"

export const useGetMangaCollection = query("MANGA", "GetMangaCollection").returns<MangaCollection>()

export const useGetRawAnilistMangaCollection = query(
    "MANGA",
    "GetRawAnilistMangaCollection",
).returns<AnilistMangaCollection>()

export const useGetRawAnilistMangaCollectionTags = query(
    "MANGA",
    "GetRawAnilistMangaCollectionTags",
).returns<AnilistCollectionTags>()

export const useAnilistListManga = query("MANGA", "AnilistListManga")
    .sends<AnilistListMangaVariables>()
    .returns<AnilistPage<MangaMedia>>()

export const useGetMangaLatestChapterNumbersMap = query(
    "MANGA",
    "GetMangaLatestChapterNumbersMap",
).returns<MangaLatestChapterNumbersMap>()

export const useGetMangaPreferences = query("MANGA", "GetMangaPreferences").returns<MangaPreferences>()

/** Failures show no toast, because the caller repeats the request and reports only the first failure. */
export const useImportMangaPreferences = mutation("MANGA", "ImportMangaPreferences").sends<
    MangaPreferences,
    MangaPreferences
>({ onError: () => {} })

export const useGetMangaEntry = query("MANGA", "GetMangaEntry").returns<MangaEntry>({
    staleTime: freshWhilePrefetched("manga"),
})

export const useGetMangaEntryDetails = query("MANGA", "GetMangaEntryDetails").returns<MangaEntryDetails>({
    staleTime: freshWhilePrefetched("manga"),
})

type SourceRefresh = MangaSourceRefreshJob | null | undefined

export const isSourceRefreshActive = (job: SourceRefresh) => job?.status === "running" || job?.status === "stopping"

/**
 * Ignores a response that reports a finished job as active, because the event about the end of a job may arrive before
 * the response to its start.
 */
function pickLatestJob(known: SourceRefresh, answer: SourceRefresh): SourceRefresh {
    const isOutdated = isSourceRefreshActive(answer) && answer?.id === known?.id && !isSourceRefreshActive(known)
    return isOutdated ? known : answer
}

export const useGetMangaSourceRefresh = query("MANGA", "GetMangaSourceRefresh").returns<MangaSourceRefreshJob>({
    retry: false,
    // All updates of the cached job pass through here: responses to this query, responses to mutations, and events.
    structuralSharing: (known, answer) => pickLatestJob(known as SourceRefresh, answer as SourceRefresh),
})
