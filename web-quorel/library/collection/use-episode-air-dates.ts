import { replaceEqualDeep } from "@tanstack/react-query"
import { useState } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/**
 * Returns each episode's anime ID and air date. The returned array only changes when one of these does, so that other
 * updates, such as an episode's torrent availability, don't sort the library again.
 */
export function useEpisodeAirDates(episodes: AnimeEntryEpisode[] | null | undefined): AnimeEntryEpisode[] {
    const [known, setKnown] = useState<AnimeEntryEpisode[]>([])
    const airings = replaceEqualDeep(
        known,
        (episodes ?? []).map(({ baseAnime, episodeMetadata }) => ({
            baseAnime: { id: baseAnime?.id },
            episodeMetadata: { airDate: episodeMetadata?.airDate },
        })),
    )
    if (airings !== known) setKnown(airings)
    return airings
}
