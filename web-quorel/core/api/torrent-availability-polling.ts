import type { AnimeEntryEpisode } from "../records/anime-entry"

type Episodes = AnimeEntryEpisode[] | null | undefined

/**
 * Returns a `refetchInterval` that polls while the server is searching for torrents of the episodes in the response.
 */
export function pollWhileChecking<Reply>(pickEpisodes: (reply: Reply) => Episodes[]) {
    return ({ state }: { state: { data?: Reply | null } }): number | false => {
        const lists = state.data ? pickEpisodes(state.data) : []
        return lists.some((episodes) => episodes?.some(isChecking)) && 1000
    }
}

function isChecking({ torrentAvailability }: AnimeEntryEpisode): boolean {
    return torrentAvailability === "checking"
}
