import { fromUnixTime } from "date-fns"
import type { AnimeMedia } from "@/core/records/anime-media"

/**
 * Returns when an episode airs. `timeUntilAiring` can't be used, because it is relative to the time when the server
 * requested the data.
 */
export function getAiringDate(airing: AnimeMedia["nextAiringEpisode"]): Date | undefined {
    return airing?.airingAt ? fromUnixTime(airing.airingAt) : undefined
}
