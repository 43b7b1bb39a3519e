import type { AnilistCollectionTags, AnilistMangaCollection } from "../records/anilist-collection"
import type { AnilistListMangaVariables, AnilistPage } from "../records/anilist-page"
import type {
    ChapterContainer,
    GetMangaEntryChaptersRequest,
    GetMangaEntryPagesRequest,
    GetMangaMappingRequest,
    MangaCollection,
    MangaEntry,
    MangaEntryDetails,
    MangaLatestChapterNumbersMap,
    MangaManualMappingRequest,
    MangaManualSearchRequest,
    MangaMapping,
    MangaMappingPreview,
    MangaMedia,
    MangaPreferences,
    MangaSearchResult,
    MangaSourceRefreshJob,
    PageContainer,
    PreviewMangaMappingRequest,
    RemoveMangaMappingRequest,
    StartMangaSourceRefreshRequest,
    UpdateMangaProgressRequest,
} from "../records/manga"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { freshWhilePrefetched } from "./entry-prefetch-freshness"
import { mutation, query, type Unfinished } from "./hook-factories"
import { listEntryRecord, loadListEntry } from "./load-list-entry"
import { useOperationMutation } from "./operation-mutation"
import { useRecordChange } from "./record-change"
import { info, invalidate, success, writeReplyTo } from "./success-steps"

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

export const useImportMangaPreferences = mutation("MANGA", "ImportMangaPreferences").sends<
    MangaPreferences,
    MangaPreferences
>()

export const useGetMangaEntry = query("MANGA", "GetMangaEntry").returns<MangaEntry>({
    staleTime: freshWhilePrefetched("manga"),
})

export const useGetMangaEntryDetails = query("MANGA", "GetMangaEntryDetails").returns<MangaEntryDetails>({
    staleTime: freshWhilePrefetched("manga"),
})

export const useGetMangaEntryDownloadedChapters = query(
    "MANGA",
    "GetMangaEntryDownloadedChapters",
).returnsList<ChapterContainer>()

/** The entry page says itself that there are no chapters. */
export const useGetMangaEntryChapters = query("MANGA", "GetMangaEntryChapters")
    .sends<Unfinished<GetMangaEntryChaptersRequest>>(({ mediaId, provider }) => [mediaId, provider])
    .returns<ChapterContainer>({ muteError: true })

export const useGetMangaEntryPages = query("MANGA", "GetMangaEntryPages")
    .sends<Unfinished<GetMangaEntryPagesRequest>>((request) => [
        request.mediaId,
        request.provider,
        request.chapterId,
        !!request.doublePage,
    ])
    .returns<PageContainer>({ select: (container) => container && sortPages(container) })

/** Each page's place in the list is the one in the chapter, too. */
function sortPages(container: PageContainer): PageContainer {
    return { ...container, pages: container.pages?.toSorted((one, other) => (one.index ?? 0) - (other.index ?? 0)) }
}

export const useGetMangaMapping = query("MANGA", "GetMangaMapping")
    .sends<Unfinished<GetMangaMappingRequest>>(({ mediaId, provider }) => [mediaId, provider])
    .returns<MangaMapping>()

/** Sends nothing where the user has read further by then. */
export function useUpdateMangaProgress(mediaId: PathValue) {
    return useRecordChange(API_ENDPOINTS.MANGA.UpdateMangaProgress, {
        record: listEntryRecord(mediaId),
        build: async (request: UpdateMangaProgressRequest) => {
            const entry = await loadListEntry(request.mediaId, "manga")
            return request.chapterNumber > (entry?.progress ?? 0) ? request : undefined
        },
        refetches: [invalidate("MANGA", "GetMangaEntry", () => mediaId), invalidate("MANGA", "GetMangaCollection")],
    })
}

/** The results go with the panel that shows them. */
export function useMangaManualSearch(mediaId: PathValue, provider: string | null | undefined) {
    return useOperationMutation<MangaSearchResult[], MangaManualSearchRequest>(API_ENDPOINTS.MANGA.MangaManualSearch, {
        about: [String(mediaId ?? ""), provider],
        gcTime: 0,
    })
}

export const usePreviewMangaMapping = mutation("MANGA", "PreviewMangaMapping").sends<
    PreviewMangaMappingRequest,
    MangaMappingPreview
>()

const refetchMatchedChapters = [
    invalidate("MANGA", "GetMangaEntryChapters"),
    invalidate("MANGA", "GetMangaEntryPages"),
    invalidate("MANGA", "GetMangaMapping"),
]

export const useMangaManualMapping = mutation("MANGA", "MangaManualMapping").sends<MangaManualMappingRequest>({
    onSuccess: [success("Mapping added"), ...refetchMatchedChapters],
})

export const useRemoveMangaMapping = mutation("MANGA", "RemoveMangaMapping").sends<RemoveMangaMappingRequest>({
    onSuccess: [info("Mapping removed"), ...refetchMatchedChapters],
})

type SourceRefresh = MangaSourceRefreshJob | null | undefined

export const isSourceRefreshActive = (job: SourceRefresh) => job?.status === "running" || job?.status === "stopping"

/** The end of a job may be told before its start is answered. */
function pickLatestJob(known: SourceRefresh, answer: SourceRefresh): SourceRefresh {
    const isOutdated = isSourceRefreshActive(answer) && answer?.id === known?.id && !isSourceRefreshActive(known)
    return isOutdated ? known : answer
}

export const useGetMangaSourceRefresh = query("MANGA", "GetMangaSourceRefresh").returns<MangaSourceRefreshJob>({
    retry: false,
    // Every writer of the record goes through here: its own answers, those to the changes below, and events.
    structuralSharing: (known, answer) => pickLatestJob(known as SourceRefresh, answer as SourceRefresh),
})

export const useStartMangaSourceRefresh = mutation("MANGA", "StartMangaSourceRefresh").sends<
    StartMangaSourceRefreshRequest,
    MangaSourceRefreshJob
>({ onSuccess: [writeReplyTo("MANGA", "GetMangaSourceRefresh")] })

export const useStopMangaSourceRefresh = mutation("MANGA", "StopMangaSourceRefresh").sends<void, MangaSourceRefreshJob>(
    { onSuccess: [writeReplyTo("MANGA", "GetMangaSourceRefresh")] },
)
