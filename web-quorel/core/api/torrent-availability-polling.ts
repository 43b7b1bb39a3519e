import type { AnimeEntryEpisode } from "../records/anime-entry"

type Episodes = AnimeEntryEpisode[] | null | undefined

/** The `refetchInterval` of a reply with episodes for which the server may still be looking for torrents. */
export function pollWhileChecking<Reply>(pickEpisodes: (reply: Reply) => Episodes[]) {
    return ({ state }: { state: { data?: Reply | null } }): number | false => {
        const lists = state.data ? pickEpisodes(state.data) : []
        return lists.some((episodes) => episodes?.some(isChecking)) && 1000
    }
}

function isChecking({ torrentAvailability }: AnimeEntryEpisode): boolean {
    return torrentAvailability === "checking"
}
