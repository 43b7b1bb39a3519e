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

/** Options of a home screen item. Which members are set depends on the item's type. */
export type HomeItemOptions = Received<{
    text: string
    statuses: ListStatus[]
    layout: "grid" | "carousel"
    /** For items of type "my-lists": "anime" or "manga". For the schedule calendar: "my-lists" or "global". */
    type: EntryType | "my-lists" | "global"
    customListName: string
    name: string
    /** AniList sort order, such as "TRENDING_DESC". */
    sorting: string
    status: MediaStatus[]
    format: MediaFormat
    genres: string[]
    season: MediaSeason
    year: number
    countryOfOrigin: string
}>

/** A section of the home screen. */
export type HomeItem = Received<{
    id: string
    type: HomeItemType
    /** Version of the item type for which `options` were saved. Options for another version are ignored. */
    schemaVersion: number
    options: HomeItemOptions
}>
