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

// For those who read manga and choose their sources. What every page asks of manga is in a file of its own.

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

export const useStartMangaSourceRefresh = mutation("MANGA", "StartMangaSourceRefresh").sends<
    StartMangaSourceRefreshRequest,
    MangaSourceRefreshJob
>({ onSuccess: [writeReplyTo("MANGA", "GetMangaSourceRefresh")] })

export const useStopMangaSourceRefresh = mutation("MANGA", "StopMangaSourceRefresh").sends<void, MangaSourceRefreshJob>(
    { onSuccess: [writeReplyTo("MANGA", "GetMangaSourceRefresh")] },
)
