import { atom } from "jotai"
import type { AnimeMedia } from "@/core/records/anime-media"

export interface ProgressUpdateOffer {
    media: AnimeMedia
    /** In the user's list when the offer was made. */
    currentProgress: number
    currentEpisodeNumber: number
}

/** The episode is as good as watched, and the server doesn't note that by itself. */
export const inlineProgressUpdateOfferAtom = atom<ProgressUpdateOffer | null>(null)
export const inlineProgressUpdatedAtom = atom(false)
