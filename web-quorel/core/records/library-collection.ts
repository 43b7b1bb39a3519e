import type { AnimeEntryEpisode, EntryLibraryData } from "./anime-entry"
import type { AnimeMedia } from "./anime-media"
import type { EntryListData, ListStatus } from "./list-entry"
import type { LocalFile } from "./local-file"
import type { Received } from "./received"

export type LibraryCollectionEntry = Received<{
    mediaId: number
    media: AnimeMedia
    listData: EntryListData
    /** Absent if the anime has no local files. */
    libraryData: EntryLibraryData
    /** Like `libraryData`, but for the library of a Covena host. */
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

/** A folder's files that aren't matched to any anime. */
export type UnmatchedGroup = Received<{
    dir: string
    localFiles: LocalFile[]
}>

/** Files matched to an anime that isn't in any of the user's lists. */
export type UnknownGroup = Received<{
    mediaId: number
    localFiles: LocalFile[]
}>

/** Anime that the user watches by streaming and that have no local files. */
export type StreamCollection = Received<{
    anime: AnimeMedia[]
    listData: { [mediaId: string]: EntryListData }
    continueWatchingList: AnimeEntryEpisode[]
}>

/** The anime library, grouped by list status. */
export type LibraryCollection = Received<{
    lists: LibraryCollectionList[]
    continueWatchingList: AnimeEntryEpisode[]
    unmatchedLocalFiles: LocalFile[]
    ignoredLocalFiles: LocalFile[]
    unmatchedGroups: UnmatchedGroup[]
    unknownGroups: UnknownGroup[]
    stats: LibraryStats
    /** Absent unless the settings include streamed anime in the library. */
    stream: StreamCollection
}>

/** An episode in the schedule calendar. */
export type ScheduleItem = Received<{
    mediaId: number
    title: string
    /** Unused. The calendar formats `dateTime` instead. */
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
