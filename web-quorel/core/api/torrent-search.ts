import type {
    AutoSelectProfile,
    SaveAutoSelectProfileRequest,
    TorrentSearchResult,
    TorrentSearchVariables,
} from "../records/torrent"
import { mutation, type QueryOptions, query, type Unfinished } from "./hook-factories"
import { invalidate } from "./success-steps"

const useQueryTorrents = query("TORRENT_SEARCH", "SearchTorrent")
    .sends<Unfinished<TorrentSearchVariables>>()
    .returns<TorrentSearchResult>()

/** Only the search for an episode is worth keeping. */
export function useSearchTorrent(
    variables: Unfinished<TorrentSearchVariables>,
    options?: QueryOptions<TorrentSearchResult>,
) {
    return useQueryTorrents(variables, { ...(variables.episodeNumber === 0 && { gcTime: 0 }), ...options })
}

export const useGetAutoSelectProfile = query("TORRENT_SEARCH", "GetAutoSelectProfile").returns<AutoSelectProfile>()

export const useSaveAutoSelectProfile = mutation(
    "TORRENT_SEARCH",
    "SaveAutoSelectProfile",
).sends<SaveAutoSelectProfileRequest>({ onSuccess: [invalidate("TORRENT_SEARCH", "GetAutoSelectProfile")] })

export const useDeleteAutoSelectProfile = mutation("TORRENT_SEARCH", "DeleteAutoSelectProfile").sends({
    onSuccess: [invalidate("TORRENT_SEARCH", "GetAutoSelectProfile")],
})
