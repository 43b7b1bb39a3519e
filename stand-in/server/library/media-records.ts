import type { AnilistListEntry } from "@/core/records/anilist-collection"
import type * as anime from "@/core/records/anime-media"
import type { ListStatus } from "@/core/records/list-entry"
import type * as manga from "@/core/records/manga"

// The client's records promise nothing. The members listed here are those that the sample library always knows.

interface Media {
    id: number
    title: { userPreferred: string; romaji: string; english?: string; native: string }
    coverImage: { extraLarge: string; large: string; medium: string; color: string }
    bannerImage?: string
    startDate: { year: number; month: number; day: number }
}

export type AnimeMedia = anime.AnimeMedia &
    Media & {
        /** Minutes. */
        duration: number
        nextAiringEpisode?: { episode: number; airingAt: number; timeUntilAiring: number }
    }

export type MangaMedia = manga.MangaMedia & Media

/** The user's own entry, as AniList has it. */
export type ListEntry = Omit<AnilistListEntry, "media"> & {
    status: ListStatus
    progress: number
    score: number
}
