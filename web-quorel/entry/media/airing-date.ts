import { fromUnixTime } from "date-fns"
import type { AnimeMedia } from "@/core/records/anime-media"

/** When an episode airs. The seconds left until then are no help: they count from when the server asked. */
export function getAiringDate(airing: AnimeMedia["nextAiringEpisode"]): Date | undefined {
    return airing?.airingAt ? fromUnixTime(airing.airingAt) : undefined
}
