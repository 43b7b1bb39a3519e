import { replaceEqualDeep } from "@tanstack/react-query"
import { useState } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/**
 * Returns only the episode data that filtering and sorting need. The result keeps its reference until that data
 * changes. Otherwise, all entries would be sorted again whenever the torrent availability of an episode changes.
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
