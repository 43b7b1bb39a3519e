import type { MediaFormat, MediaSeason, MediaStatus } from "./anime-media"
import type { EntryType, ListStatus } from "./list-entry"
import type { Received } from "./received"

export type HomeItemType =
    | "centered-title"
    | "anime-continue-watching"
    | "anime-continue-watching-header"
    | "anime-library"
    | "my-lists"
    | "local-anime-library"
    | "library-upcoming-episodes"
    | "aired-recently"
    | "missed-sequels"
    | "anime-schedule-calendar"
    | "local-anime-library-stats"
    | "discover-header"
    | "anime-carousel"
    | "manga-carousel"
    | "manga-library"

/** The options of all types; each type has a few of them. */
export type HomeItemOptions = Received<{
    text: string
    statuses: ListStatus[]
    layout: "grid" | "carousel"
    /** Of "my-lists" the first two, of the calendar the others. */
    type: EntryType | "my-lists" | "global"
    customListName: string
    name: string
    /** AniList's names, such as "TRENDING_DESC". */
    sorting: string
    status: MediaStatus[]
    format: MediaFormat
    genres: string[]
    season: MediaSeason
    year: number
    countryOfOrigin: string
}>

/** One part of the home screen. */
export type HomeItem = Received<{
    id: string
    type: HomeItemType
    /** The version of the type's options for which `options` were written. */
    schemaVersion: number
    options: HomeItemOptions
}>
