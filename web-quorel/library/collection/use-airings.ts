import { replaceEqualDeep } from "@tanstack/react-query"
import { useState } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"

/**
 * Of the episodes, what the lists depend on. It stays the same object while nothing in it changes: as long as the server
 * looks for torrents, new episodes arrive every second, and thousands of entries need not be ordered anew for them.
 */
export function useAirings(episodes: AnimeEntryEpisode[] | null | undefined): AnimeEntryEpisode[] {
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
