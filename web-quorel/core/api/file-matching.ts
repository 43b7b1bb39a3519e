import type {
    AnimeEntryBulkActionRequest,
    AnimeEntryManualMatchRequest,
    FetchAnimeEntrySuggestionsRequest,
} from "../records/anime-entry"
import type { AnimeMedia } from "../records/anime-media"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { mutation } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { invalidate, type SuccessStep, success, withoutWaiting } from "./success-steps"

/** Returns the anime that the files in a folder may belong to. */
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
