import type { MediaFormat } from "./anime-media"
import type { ListStatus } from "./list-entry"
import type { Received } from "./received"

/** Statistics about the user's anime or manga with the same genre, format, score or similar. */
type StatsBucket<Trait> = Received<
    Trait & {
        count: number
        /** 0 to 100. */
        meanScore: number
        minutesWatched: number
        chaptersRead: number
    }
>

export interface MediaStats {
    count: number
    /** 0 to 100. */
    meanScore: number
    minutesWatched: number
    scores: StatsBucket<{ score: number }>[]
    statuses: StatsBucket<{ status: ListStatus }>[]
    formats: StatsBucket<{ format: MediaFormat }>[]
    genres: StatsBucket<{ genre: string }>[]
    studios: StatsBucket<{ studio: Received<{ id: number; name: string }> }>[]
    startYears: StatsBucket<{ startYear: number }>[]
    releaseYears: StatsBucket<{ releaseYear: number }>[]
}

export type AnilistStats = Received<{
    animeStats: Received<MediaStats & { episodesWatched: number }>
    mangaStats: Received<MediaStats & { chaptersRead: number }>
}>
