import type { AnimeMedia } from "./anime-media"
import type { EntryListData } from "./list-entry"
import type { EpisodeType, LocalFile, LocalFileMetadata } from "./local-file"
import type { Received } from "./received"

/** What a library holds of one media. */
export type EntryLibraryData = Received<{
    allFilesLocked: boolean
    /** The folder that holds the media's files. */
    sharedPath: string
    /** Main episodes in the library that are not watched yet. */
    unwatchedCount: number
    /** Files of main episodes. When 0, `unwatchedCount` says nothing. */
    mainFileCount: number
}>

export type EpisodeMetadata = Received<{
    anidbId: number
    image: string
    /** Year first, so that its text sorts by time. */
    airDate: string
    /** Minutes. */
    length: number
    summary: string
    /** Stands in for a missing `summary`. */
    overview: string
    isFiller: boolean
}>

/** What the server found when it looked for a torrent of an episode. */
export type TorrentAvailability = "available" | "checking" | "waiting" | "unknown"

export type AnimeEntryEpisode = Received<{
    type: EpisodeType
    displayTitle: string
    episodeTitle: string
    /** As the library numbers it within the media. */
    episodeNumber: number
    /** The list progress that watching the episode sets. */
    progressNumber: number
    /** AniDB's name for the episode, such as "4" or "S1". */
    aniDBEpisode: string
    /** Its metadata could not be identified. */
    isInvalid: boolean
    /** Absent when the episode is not in the library. */
    localFile: LocalFile
    fileMetadata: LocalFileMetadata
    episodeMetadata: EpisodeMetadata
    baseAnime: AnimeMedia
    /** Only in lists of missing episodes and of episodes to continue with. */
    torrentAvailability: TorrentAvailability
    /** Stands for several missing episodes. */
    isMissingGroup: boolean
    /** The file is in the library of a Covena host. */
    _isCovenaEpisode: boolean
}>

/** What the server suggests to download. */
export type EntryDownloadInfo = Received<{
    episodesToDownload: Received<{
        episode: AnimeEntryEpisode
        episodeNumber: number
    }>[]
    /** A torrent of the whole season may be searched. */
    canBatch: boolean
    /** The whole batch is suggested, not just the next episodes. */
    batchAll: boolean
    hasInaccurateSchedule: boolean
    rewatch: boolean
    /** From the media's episode numbers to absolute ones. */
    absoluteOffset: number
}>

/** One anime with all that the library knows of it. */
export type AnimeEntry = Received<{
    mediaId: number
    media: AnimeMedia
    /** Absent when the media is in none of the user's lists. */
    listData: EntryListData
    /** Absent when no local file is matched to the media. */
    libraryData: EntryLibraryData
    downloadInfo: EntryDownloadInfo
    episodes: AnimeEntryEpisode[]
    nextEpisode: AnimeEntryEpisode
    localFiles: LocalFile[]
    anidbId: number
    /** Built from the library of a Covena host. */
    _isCovenaEntry: boolean
}>

/** Every episode of an anime, in the library or not. */
export type AnimeEpisodeCollection = Received<{
    episodes: AnimeEntryEpisode[]
    hasMappingError: boolean
}>

/** Episodes that have aired and are not in the library. */
export type MissingEpisodes = Received<{
    episodes: AnimeEntryEpisode[]
    /** Of media whose notices the user has silenced. */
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

/** Changes every file of the media. */
export interface AnimeEntryBulkActionRequest {
    mediaId: number
    action: "unmatch" | "toggle-lock"
}

export interface OpenAnimeEntryInExplorerRequest {
    mediaId: number
}

export interface FetchAnimeEntrySuggestionsRequest {
    /** The folder of the unmatched files. */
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
    /** The new progress. */
    episodeNumber: number
    /** 0 while unknown. */
    totalEpisodes: number
    malId?: number
}

export interface UpdateAnimeEntryRepeatRequest {
    mediaId: number
    repeat: number
}
