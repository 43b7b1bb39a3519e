import type {
    ChapterContainer,
    GetMangaEntryChaptersRequest,
    GetMangaEntryPagesRequest,
    GetMangaMappingRequest,
    MangaManualMappingRequest,
    MangaManualSearchRequest,
    MangaMapping,
    MangaMappingPreview,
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
import { mutation, query, type Unfinished } from "./hook-factories"
import { listEntryRecord, loadListEntry } from "./load-list-entry"
import { useOperationMutation } from "./operation-mutation"
import { useRecordChange } from "./record-change"
import { info, invalidate, success, writeReplyTo } from "./success-steps"

// Requests of the screens for reading manga and selecting their sources. Requests that other pages also send are in
// `manga.ts`.

export const useGetMangaEntryDownloadedChapters = query(
    "MANGA",
    "GetMangaEntryDownloadedChapters",
).returnsList<ChapterContainer>()

/** Failures show no toast, because the entry page shows that there are no chapters. */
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

/** After sorting, each page's position in the list equals its `index`. */
function sortPages(container: PageContainer): PageContainer {
    return { ...container, pages: container.pages?.toSorted((one, other) => (one.index ?? 0) - (other.index ?? 0)) }
}

export const useGetMangaMapping = query("MANGA", "GetMangaMapping")
    .sends<Unfinished<GetMangaMappingRequest>>(({ mediaId, provider }) => [mediaId, provider])
    .returns<MangaMapping>()

/** Sends no update if the user's list progress already includes the chapter. */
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

/** The results are removed from the cache when the component that uses this hook unmounts. */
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

export const useStartMangaSourceRefresh = mutation("MANGA", "StartMangaSourceRefresh").sends<
    StartMangaSourceRefreshRequest,
    MangaSourceRefreshJob
>({ onSuccess: [writeReplyTo("MANGA", "GetMangaSourceRefresh")] })

export const useStopMangaSourceRefresh = mutation("MANGA", "StopMangaSourceRefresh").sends<void, MangaSourceRefreshJob>(
    { onSuccess: [writeReplyTo("MANGA", "GetMangaSourceRefresh")] },
)
