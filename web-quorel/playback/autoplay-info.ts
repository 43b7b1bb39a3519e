import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { Received } from "@/core/records/received"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import { isRecord } from "@/core/state/stored-values"

/** The episode that a stream goes on with. */
export type AutoplayInfo = Received<{
    /** Holds the episode after that one, too. */
    allEpisodes: AnimeEntryEpisode[]
    entry: AnimeEntry
    episodeNumber: number
    aniDBEpisode: string
    type: "torrentstream" | "debridstream"
}>

export const autoplayInfoAtom = checkedStoredAtom<AutoplayInfo | null>("tov-autoplay-info", null, (stored) =>
    isRecord(stored) ? (stored as AutoplayInfo) : null,
)
