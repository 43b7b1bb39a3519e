import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { Received } from "@/core/records/received"
import { storedAtom } from "@/core/state/stored-atom"

/** The episode that a stream goes on with. */
export type AutoplayInfo = Received<{
    /** Holds the episode after that one, too. */
    allEpisodes: AnimeEntryEpisode[]
    entry: AnimeEntry
    episodeNumber: number
    aniDBEpisode: string
    type: "torrentstream" | "debridstream"
}>

export const autoplayInfoAtom = storedAtom<AutoplayInfo | null>("tov-autoplay-info", null)
