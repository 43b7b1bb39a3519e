/*
 * Provides the hooks that search for torrents and that read, save and delete the auto-select
 * profile. A save sends a whole profile: it loads the stored one and merges the form's change into
 * it. Saving and deleting both invalidate the query that reads the profile, so that the cached
 * copy doesn't outlive the change.
 */
import type {
    AutoSelectProfile,
    SaveAutoSelectProfileRequest,
    TorrentSearchResult,
    TorrentSearchVariables,
} from "../records/torrent"
import { API_ENDPOINTS } from "./endpoints"
import { type FormChange, mergeFormChange } from "./form-change"
import { mutation, type QueryOptions, query, type Unfinished } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate, success } from "./success-steps"

const useQueryTorrents = query("TORRENT_SEARCH", "SearchTorrent")
    .sends<Unfinished<TorrentSearchVariables>>()
    .returns<TorrentSearchResult>()

/** If no episode is entered (`episodeNumber` is 0), the results are removed from the cache when the search closes. */
export function useSearchTorrent(
    variables: Unfinished<TorrentSearchVariables>,
    options?: QueryOptions<TorrentSearchResult>,
) {
    // The caller's options come last, so a `gcTime` among them replaces the 0. For episode 3, the
    // condition is false and the spread adds nothing.
    return useQueryTorrents(variables, { ...(variables.episodeNumber === 0 && { gcTime: 0 }), ...options })
}

export const useGetAutoSelectProfile = query("TORRENT_SEARCH", "GetAutoSelectProfile").returns<AutoSelectProfile>()

const loadAutoSelectProfile = loadRecord("TORRENT_SEARCH", "GetAutoSelectProfile").returns<AutoSelectProfile>()

/** Creates the profile if it doesn't exist yet. */
export function useSaveAutoSelectProfile() {
    return useRecordChange(API_ENDPOINTS.TORRENT_SEARCH.SaveAutoSelectProfile, {
        record: "auto-select-profile",
        // `dbId: 0` applies if the merged profile has no `dbId` of its own. A merged profile with
        // `dbId` 5 is sent with 5, because the later spread wins.
        build: async (change: FormChange<AutoSelectProfile>): Promise<SaveAutoSelectProfileRequest> => ({
            profile: { dbId: 0, ...mergeFormChange(await loadAutoSelectProfile(), change) },
        }),
        onSuccess: [success("Settings saved")],
        refetches: [invalidate("TORRENT_SEARCH", "GetAutoSelectProfile")],
    })
}

export const useDeleteAutoSelectProfile = mutation("TORRENT_SEARCH", "DeleteAutoSelectProfile").sends({
    onSuccess: [invalidate("TORRENT_SEARCH", "GetAutoSelectProfile")],
})
