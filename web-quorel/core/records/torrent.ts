import type { AnimeEntryEpisode } from "./anime-entry"
import type { AnimeMedia } from "./anime-media"
import type { Received } from "./received"

/** A torrent found by a provider extension, or opened from a magnet link. */
export type AnimeTorrent = Received<{
    /** The provider extension's ID. */
    provider: string
    name: string
    date: string
    /** In bytes. 0 if unknown. */
    size: number
    formattedSize: string
    /** -1 if unknown. */
    seeders: number
    leechers: number
    downloadCount: number
    /** URL of the torrent's page at the provider. */
    link: string
    /** URL of the ".torrent" file. */
    downloadUrl: string
    magnetLink: string
    /** Identifies the torrent. */
    infoHash: string
    /** Such as "1080p". */
    resolution: string
    releaseGroup: string
    /** Negative if unknown. */
    episodeNumber: number
    /** True if the torrent contains several episodes. */
    isBatch: boolean
    isBestRelease: boolean
    /** True if the server is certain that the torrent belongs to the anime. */
    confirmed: boolean
}>

/** Information that the server parsed from a torrent's name. Numbers are strings, as written in the name. */
export type ParsedTorrentName = Received<{
    episode_number: string[]
    season_number: string[]
    part_number: string[]
    release_group: string
    video_resolution: string
    /** Codecs, bit depth and similar terms. */
    video_term: string[]
    audio_term: string[]
    subtitles: string[]
    language: string[]
    formatted_title: string
}>

export type TorrentMetadataEntry = Received<{
    /** How much the title in the torrent's name differs from the anime's titles. 0 if they match. */
    distance: number
    metadata: ParsedTorrentName
}>

export type TorrentPreview = Received<{
    torrent: AnimeTorrent
    /** The episode that the torrent was matched to. */
    episode: AnimeEntryEpisode
}>

export type TorrentSearchResult = Received<{
    /** Results of a simple search. */
    torrents: AnimeTorrent[]
    /** Results of a smart search. */
    previews: TorrentPreview[]
    torrentMetadata: { [infoHash: string]: TorrentMetadataEntry }
    animeMetadata: Received<{
        episodes: {
            [episodeNumber: string]: Received<{
                episodeNumber: number
                absoluteEpisodeNumber: number
                image: string
            }>
        }
    }>
    /** Torrents that the debrid service already has, by info hash. Only the keys matter, not the values. */
    debridInstantAvailability: { [infoHash: string]: unknown }
    /** IDs of the providers whose names are shown next to their results. */
    includedSpecialProviders: string[]
}>

export interface TorrentSearchVariables {
    /** Lowercase. Can be empty for smart searches. */
    query: string
    episodeNumber: number
    batch: boolean
    media: AnimeMedia
    /** `absoluteOffset` of the anime's `EntryDownloadInfo`, or 0. */
    absoluteOffset: number
    /** Such as "1080". Empty for any. */
    resolution: string
    type: "smart" | "simple"
    /** ID of a provider extension, or several IDs separated by commas. */
    provider: string
    bestRelease: boolean
}

/** A file in a torrent, listed so that the user can select one. */
export type TorrentFilePreview = Received<{
    /** ID of the file at the debrid service. Absent if no debrid service is used. */
    fileId: string | number
    /** Index of the file in the torrent. */
    index: number
    path: string
    displayPath: string
    displayTitle: string
    /** True if the server assumes that this file is the requested episode. */
    isLikely: boolean
    /** 0 or less if the file contains no episode. */
    episodeNumber: number
}>

/** Files of a batch torrent, stored so that its other episodes can start without asking the user for a file. */
export type BatchEpisodeFiles = Received<{
    /** The current file's `index`, or its `fileId` if the user selected the file for a debrid stream. */
    current: number
    files: Received<{
        /** Index of the file in the torrent. */
        index: number
        name: string
        path: string
        episodeNumber: number
    }>[]
    /** Number of the current episode within the anime. */
    currentEpisodeNumber: number
    currentAniDBEpisode: string
}>

export type AutoSelectPreference = "neutral" | "prefer" | "avoid" | "only" | "never"

/** Criteria for the server's automatic torrent selection. */
export type AutoSelectProfile = Received<{
    /** 0 for a new profile. */
    dbId: number
    providers: string[]
    releaseGroups: string[]
    resolutions: string[]
    excludeTerms: string[]
    preferredLanguages: string[]
    preferredCodecs: string[]
    preferredSources: string[]
    requireLanguage: boolean
    requireCodec: boolean
    requireSource: boolean
    bestReleasePreference: AutoSelectPreference
    multipleAudioPreference: AutoSelectPreference
    multipleSubsPreference: AutoSelectPreference
    batchPreference: AutoSelectPreference
    minSeeders: number
    /** As entered by the user, such as "100MB". Empty for no limit. */
    minSize: string
    /** As entered by the user, such as "2GB". Empty for no limit. */
    maxSize: string
}>

export interface SaveAutoSelectProfileRequest {
    profile: AutoSelectProfile
}

export interface DownloadTorrentFileRequest {
    download_urls: string[]
    destination: string
    media: AnimeMedia
    clientId: string
}
