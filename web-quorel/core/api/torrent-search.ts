import type {
    AutoSelectProfile,
    SaveAutoSelectProfileRequest,
    TorrentSearchResult,
    TorrentSearchVariables,
} from "../records/torrent"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, type QueryOptions, query } from "./hook-factories"
import { type Unfinished, useOperationQuery } from "./operation-query"
import { invalidate } from "./success-steps"

export function useSearchTorrent(
    variables: Unfinished<TorrentSearchVariables>,
    options?: QueryOptions<TorrentSearchResult>,
) {
    return useOperationQuery<TorrentSearchResult>(API_ENDPOINTS.TORRENT_SEARCH.SearchTorrent, {
        // Only the search for an episode is worth keeping.
        ...(variables.episodeNumber === 0 && { gcTime: 0 }),
        ...options,
        data: variables,
        about: [JSON.stringify(variables)],
    })
}

export const useGetAutoSelectProfile = query("TORRENT_SEARCH", "GetAutoSelectProfile").returns<AutoSelectProfile>()

export const useSaveAutoSelectProfile = mutation(
    "TORRENT_SEARCH",
    "SaveAutoSelectProfile",
).sends<SaveAutoSelectProfileRequest>({ onSuccess: [invalidate("TORRENT_SEARCH", "GetAutoSelectProfile")] })

export const useDeleteAutoSelectProfile = mutation("TORRENT_SEARCH", "DeleteAutoSelectProfile").sends({
    onSuccess: [invalidate("TORRENT_SEARCH", "GetAutoSelectProfile")],
})
