import type { AnimeMedia } from "./anime-media"
import type { EntryListData } from "./list-entry"
import type { EpisodeType, LocalFile, LocalFileMetadata } from "./local-file"
import type { Received } from "./received"

/** Summary of an anime's files in the user's library or in a Covena host's library. */
export type EntryLibraryData = Received<{
    allFilesLocked: boolean
    /** Folder that contains the anime's files. */
    sharedPath: string
    /** Number of main episodes in the library that the user hasn't watched yet. */
    unwatchedCount: number
    /**
     * Number of files that contain main episodes. If 0, ignore `unwatchedCount` and calculate the number of unwatched
     * episodes from the list progress.
     */
    mainFileCount: number
}>

export type EpisodeMetadata = Received<{
    anidbId: number
    image: string
    /** Such as "2024-01-05". Comparing these strings sorts episodes by date. */
    airDate: string
    /** In minutes. */
    length: number
    summary: string
    /** Used if `summary` is missing. */
    overview: string
    isFiller: boolean
}>

/**
 * "checking" while the server searches for a torrent of the episode, "waiting" if it hasn't found one yet, "unknown" if
 * the torrent provider couldn't be searched.
 */
export type TorrentAvailability = "available" | "checking" | "waiting" | "unknown"

export type AnimeEntryEpisode = Received<{
    type: EpisodeType
    displayTitle: string
    episodeTitle: string
    /** Episode number within the anime. A special can have the same number as a main episode. */
    episodeNumber: number
    /** For main episodes: the list progress of a user who has watched the anime up to this episode. */
    progressNumber: number
    /** AniDB's episode number, such as "4", or "S1" for a special. */
    aniDBEpisode: string
    /** True if the server couldn't determine which metadata belongs to the episode. */
    isInvalid: boolean
    /** Absent if the episode isn't in the library. */
    localFile: LocalFile
    fileMetadata: LocalFileMetadata
    episodeMetadata: EpisodeMetadata
    baseAnime: AnimeMedia
    /** Only set for the episodes in `MissingEpisodes` and in the `continueWatchingList` of `StreamCollection`. */
    torrentAvailability: TorrentAvailability
    /** True if this item represents several missing episodes. */
    isMissingGroup: boolean
    /** True if the file is in the library of a Covena host. */
    _isCovenaEpisode: boolean
}>

/** Episodes that the server suggests downloading. */
export type EntryDownloadInfo = Received<{
    episodesToDownload: Received<{
        episode: AnimeEntryEpisode
        episodeNumber: number
    }>[]
    /** Whether the user can search for torrents of the whole season. */
    canBatch: boolean
    /** Whether the server suggests the whole season instead of only the next episodes. */
    batchAll: boolean
    hasInaccurateSchedule: boolean
    rewatch: boolean
    /** Added to the anime's episode numbers to get absolute ones, which continue across seasons. */
    absoluteOffset: number
}>

/** An anime with its list entry, episodes and local files. */
export type AnimeEntry = Received<{
    mediaId: number
    media: AnimeMedia
    /** Absent if the anime isn't in any of the user's lists. */
    listData: EntryListData
    /** Absent if no local file is matched to the anime. */
    libraryData: EntryLibraryData
    downloadInfo: EntryDownloadInfo
    episodes: AnimeEntryEpisode[]
    nextEpisode: AnimeEntryEpisode
    localFiles: LocalFile[]
    anidbId: number
    /** True if the server built this entry from a Covena host's library instead of its own. */
    _isCovenaEntry: boolean
}>

/** An anime's episodes, whether or not they are in the library. */
export type AnimeEpisodeCollection = Received<{
    episodes: AnimeEntryEpisode[]
    hasMappingError: boolean
}>

/** Episodes that have aired but aren't in the library. */
export type MissingEpisodes = Received<{
    episodes: AnimeEntryEpisode[]
    /** Missing episodes of anime for which the user has silenced notifications. */
    silencedEpisodes: AnimeEntryEpisode[]
}>

export type UpcomingEpisode = Received<{
    mediaId: number
    episodeNumber: number
    /** Seconds. */
    timeUntilAiring: number
    baseAnime: AnimeMedia
    episodeMetadata: EpisodeMetadata
}>

export type UpcomingEpisodes = Received<{
    episodes: UpcomingEpisode[]
}>

/** Applies an action to all files of an anime. */
export interface AnimeEntryBulkActionRequest {
    mediaId: number
    action: "unmatch" | "toggle-lock"
}

export interface OpenAnimeEntryInExplorerRequest {
    mediaId: number
}

export interface FetchAnimeEntrySuggestionsRequest {
    /** Folder with unmatched files, for which the server suggests anime. */
    dir: string
}

export interface AnimeEntryManualMatchRequest {
    paths: string[]
    mediaId: number
}

export interface ToggleAnimeEntrySilenceStatusRequest {
    mediaId: number
}

export interface UpdateAnimeEntryProgressRequest {
    mediaId: number
    /** The new list progress. */
    episodeNumber: number
    /** 0 if unknown. */
    totalEpisodes: number
    malId?: number
}

export interface UpdateAnimeEntryRepeatRequest {
    mediaId: number
    repeat: number
}
