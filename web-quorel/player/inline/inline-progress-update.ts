import { atom } from "jotai"
import type { AnimeMedia } from "@/core/records/anime-media"

export interface ProgressUpdateOffer {
    media: AnimeMedia
    /** List progress at the time of the offer. */
    currentProgress: number
    currentEpisodeNumber: number
}

/** Set by `InlineProgressUpdateWatcher` near the end of an episode. */
export const inlineProgressUpdateOfferAtom = atom<ProgressUpdateOffer | null>(null)
export const inlineProgressUpdatedAtom = atom(false)
