import type { AnilistListEntry } from "@/core/records/anilist-collection"
import type * as anime from "@/core/records/anime-media"
import type { ListStatus } from "@/core/records/list-entry"
import type * as manga from "@/core/records/manga"

// In the client's records, every member is optional. These types require the members that the sample library always
// sets.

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

/** The user's list entry for a media item, in AniList's format. */
export type ListEntry = Omit<AnilistListEntry, "media"> & {
    status: ListStatus
    progress: number
    score: number
}
