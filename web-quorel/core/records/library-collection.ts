import type { AnimeEntryEpisode, EntryLibraryData } from "./anime-entry"
import type { AnimeMedia } from "./anime-media"
import type { EntryListData, ListStatus } from "./list-entry"
import type { LocalFile } from "./local-file"
import type { Received } from "./received"

export type LibraryCollectionEntry = Received<{
    mediaId: number
    media: AnimeMedia
    listData: EntryListData
    /** Absent for a media that is only streamed. */
    libraryData: EntryLibraryData
    /** The same for the library of a Covena host. */
    covenaLibraryData: EntryLibraryData
}>

export type LibraryCollectionList = Received<{
    type: ListStatus
    /** The same as `type`. */
    status: ListStatus
    entries: (LibraryCollectionEntry | null)[]
}>

export type LibraryStats = Received<{
    /** Formatted for display. */
    totalSize: string
    totalFiles: number
    totalEntries: number
    totalShows: number
    totalMovies: number
    totalSpecials: number
}>

/** Files of one folder that no media is matched to. */
export type UnmatchedGroup = Received<{
    dir: string
    localFiles: LocalFile[]
}>

/** Files matched to a media that is in none of the user's lists. */
export type UnknownGroup = Received<{
    mediaId: number
    localFiles: LocalFile[]
}>

/** Media that the user watches by streaming and has no files of. */
export type StreamCollection = Received<{
    anime: AnimeMedia[]
    listData: { [mediaId: string]: EntryListData }
    continueWatchingList: AnimeEntryEpisode[]
}>

/** The anime library, by list status. */
export type LibraryCollection = Received<{
    lists: LibraryCollectionList[]
    continueWatchingList: AnimeEntryEpisode[]
    unmatchedLocalFiles: LocalFile[]
    ignoredLocalFiles: LocalFile[]
    unmatchedGroups: UnmatchedGroup[]
    unknownGroups: UnknownGroup[]
    stats: LibraryStats
    /** Absent when the server leaves streamed media out of the library. */
    stream: StreamCollection
}>

/** One airing of an anime from the user's lists. */
export type ScheduleItem = Received<{
    mediaId: number
    title: string
    /** Time of day. */
    time: string
    dateTime: string
    image: string
    episodeNumber: number
    isSeasonFinale: boolean
    isMovie: boolean
}>

export interface AddUnknownMediaRequest {
    mediaIds: number[]
}
