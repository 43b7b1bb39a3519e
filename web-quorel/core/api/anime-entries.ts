import type {
    AnimeEntry,
    AnimeEntryBulkActionRequest,
    AnimeEntryManualMatchRequest,
    FetchAnimeEntrySuggestionsRequest,
    MissingEpisodes,
    OpenAnimeEntryInExplorerRequest,
    ToggleAnimeEntrySilenceStatusRequest,
    UpcomingEpisodes,
    UpdateAnimeEntryProgressRequest,
    UpdateAnimeEntryRepeatRequest,
} from "../records/anime-entry"
import type { AnimeMedia } from "../records/anime-media"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { freshWhilePrefetched } from "./entry-prefetch-freshness"
import { mutation, query } from "./hook-factories"
import { listEntryRecord, loadListEntry } from "./load-list-entry"
import { loadRecord } from "./load-record"
import { useOperationMutation } from "./operation-mutation"
import { useRecordChange } from "./record-change"
import { invalidate, type SuccessStep, success, withoutWaiting } from "./success-steps"
import { pollWhileChecking } from "./torrent-availability-polling"

export const useGetAnimeEntry = query("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>({
    staleTime: freshWhilePrefetched("anime"),
})

export function useSubmitAnimeEntryBulkAction(
    mediaId?: PathValue,
    callback?: SuccessStep<unknown, AnimeEntryBulkActionRequest>,
) {
    return useOperationMutation<unknown, AnimeEntryBulkActionRequest>(
        API_ENDPOINTS.ANIME_ENTRIES.AnimeEntryBulkAction,
        {
            about: [String(mediaId ?? "")],
            onSuccess: callback && [callback],
            refetches: [
                invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
                withoutWaiting(
                    invalidate(
                        "ANIME_ENTRIES",
                        "GetAnimeEntry",
                        (_, request: AnimeEntryBulkActionRequest) => mediaId || request.mediaId,
                    ),
                ),
                withoutWaiting(invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree")),
            ],
        },
    )
}

export const useOpenAnimeEntryInExplorer = mutation(
    "ANIME_ENTRIES",
    "OpenAnimeEntryInExplorer",
).sends<OpenAnimeEntryInExplorerRequest>()

/** Replies with the media that the files of a folder may belong to. */
export const useFetchAnimeEntrySuggestions = mutation("ANIME_ENTRIES", "FetchAnimeEntrySuggestions").sends<
    FetchAnimeEntrySuggestionsRequest,
    AnimeMedia[]
>()

export const useSubmitAnimeEntryManualMatch = mutation(
    "ANIME_ENTRIES",
    "AnimeEntryManualMatch",
).sends<AnimeEntryManualMatchRequest>({
    onSuccess: [success("Files matched")],
    refetches: [
        invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
        invalidate("ANIME_ENTRIES", "GetAnimeEntry"),
        withoutWaiting(invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree")),
    ],
})

export const useGetMissingEpisodes = query("ANIME_ENTRIES", "GetMissingEpisodes").returns<MissingEpisodes>({
    refetchInterval: pollWhileChecking(({ episodes, silencedEpisodes }) => [episodes, silencedEpisodes]),
})

export const useGetUpcomingEpisodes = query("ANIME_ENTRIES", "GetUpcomingEpisodes").returns<UpcomingEpisodes>()

/** The server has a record for each media that the user has silenced, and nothing for the others. */
const useGetSilenceRecord = query("ANIME_ENTRIES", "GetAnimeEntrySilenceStatus").returns<object>()

/** Whether notices of the media's missing episodes are off. */
export function useGetAnimeEntrySilenceStatus(mediaId: PathValue) {
    const { data, ...query } = useGetSilenceRecord(mediaId)
    return { ...query, isSilenced: !!data }
}

const loadSilenceRecord = loadRecord("ANIME_ENTRIES", "GetAnimeEntrySilenceStatus").returns<object>()

/** Takes whether the media shall be silenced. The operation only says to do the opposite of what is. */
export function useToggleAnimeEntrySilenceStatus(mediaId: number) {
    return useRecordChange(API_ENDPOINTS.ANIME_ENTRIES.ToggleAnimeEntrySilenceStatus, {
        record: `silence/${mediaId}`,
        build: async (isSilenced: boolean): Promise<ToggleAnimeEntrySilenceStatusRequest | undefined> =>
            !!(await loadSilenceRecord(mediaId)) === isSilenced ? undefined : { mediaId },
        refetches: [
            invalidate("ANIME_ENTRIES", "GetAnimeEntrySilenceStatus"),
            invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
        ],
    })
}

/** Sends nothing where the user has watched further by then. */
export function useUpdateAnimeEntryProgress(mediaId: PathValue, episodeNumber: number, showToast = true) {
    return useRecordChange(API_ENDPOINTS.ANIME_ENTRIES.UpdateAnimeEntryProgress, {
        record: listEntryRecord(mediaId),
        about: [mediaId, episodeNumber],
        build: async (request: UpdateAnimeEntryProgressRequest) => {
            const entry = await loadListEntry(request.mediaId, "anime")
            return request.episodeNumber > (entry?.progress ?? 0) ? request : undefined
        },
        onSuccess: showToast ? [success("Progress updated successfully")] : [],
        refetches: [
            invalidate("ANILIST", "GetAnimeCollection"),
            invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
            invalidate("ANIME_ENTRIES", "GetAnimeEntry", () => mediaId),
        ],
    })
}

export function useUpdateAnimeEntryRepeat(mediaId: PathValue) {
    return useOperationMutation<unknown, UpdateAnimeEntryRepeatRequest>(
        API_ENDPOINTS.ANIME_ENTRIES.UpdateAnimeEntryRepeat,
        { about: [mediaId] },
    )
}
