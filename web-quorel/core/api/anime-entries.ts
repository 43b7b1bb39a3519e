import type {
    AnimeEntry,
    MissingEpisodes,
    OpenAnimeEntryInExplorerRequest,
    ToggleAnimeEntrySilenceStatusRequest,
    UpcomingEpisodes,
    UpdateAnimeEntryProgressRequest,
} from "../records/anime-entry"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { freshWhilePrefetched } from "./entry-prefetch-freshness"
import { mutation, query } from "./hook-factories"
import { listEntryRecord, loadListEntry } from "./load-list-entry"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate, success } from "./success-steps"
import { pollWhileChecking } from "./torrent-availability-polling"

export const useGetAnimeEntry = query("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>({
    staleTime: freshWhilePrefetched("anime"),
})

export const useOpenAnimeEntryInExplorer = mutation(
    "ANIME_ENTRIES",
    "OpenAnimeEntryInExplorer",
).sends<OpenAnimeEntryInExplorerRequest>()

export const useGetMissingEpisodes = query("ANIME_ENTRIES", "GetMissingEpisodes").returns<MissingEpisodes>({
    refetchInterval: pollWhileChecking(({ episodes, silencedEpisodes }) => [episodes, silencedEpisodes]),
})

export const useGetUpcomingEpisodes = query("ANIME_ENTRIES", "GetUpcomingEpisodes").returns<UpcomingEpisodes>()

/** Loads the record that the server has for a silenced anime. Null if the anime isn't silenced. */
const useGetSilenceRecord = query("ANIME_ENTRIES", "GetAnimeEntrySilenceStatus").returns<object>()

/** Returns whether the user has silenced notices about missing episodes of the anime. */
export function useGetAnimeEntrySilenceStatus(mediaId: PathValue) {
    const { data, ...query } = useGetSilenceRecord(mediaId)
    return { ...query, isSilenced: !!data }
}

const loadSilenceRecord = loadRecord("ANIME_ENTRIES", "GetAnimeEntrySilenceStatus").returns<object>()

/**
 * Pass true to `mutate` to silence the anime, and false to unsilence it. The server can only toggle this state, so the
 * current one is loaded first.
 */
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

/** Sends no update if the user's list progress already includes the episode. */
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
