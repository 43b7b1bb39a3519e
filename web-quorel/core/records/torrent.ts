import type { AnimeEntryEpisode } from "./anime-entry"
import type { AnimeMedia } from "./anime-media"
import type { Received } from "./received"

/** A torrent that a provider extension found. */
export type AnimeTorrent = Received<{
    /** The provider extension's id. */
    provider: string
    name: string
    /** Date text. */
    date: string
    /** Bytes; 0 when not given. */
    size: number
    formattedSize: string
    /** -1 when not given. */
    seeders: number
    leechers: number
    downloadCount: number
    /** The torrent's page at the provider. */
    link: string
    /** The ".torrent" file. */
    downloadUrl: string
    magnetLink: string
    /** Identifies the torrent. */
    infoHash: string
    /** Such as "1080p". */
    resolution: string
    releaseGroup: string
    /** Negative when not given. */
    episodeNumber: number
    /** It holds several episodes. */
    isBatch: boolean
    isBestRelease: boolean
    /** The server is sure that it belongs to the media. */
    confirmed: boolean
}>

/** What the server read out of a torrent's name, as it is written there. */
export type ParsedTorrentName = Received<{
    episode_number: string[]
    season_number: string[]
    part_number: string[]
    release_group: string
    video_resolution: string
    /** Codecs, bit depth and the like. */
    video_term: string[]
    audio_term: string[]
    subtitles: string[]
    language: string[]
    formatted_title: string
}>

export type TorrentMetadataEntry = Received<{
    /** How far the title in the name is from the media's titles; 0 when they match. */
    distance: number
    metadata: ParsedTorrentName
}>

export type TorrentPreview = Received<{
    torrent: AnimeTorrent
    /** The episode that the torrent was matched to. */
    episode: AnimeEntryEpisode
}>

export type TorrentSearchResult = Received<{
    /** What a simple search found. */
    torrents: AnimeTorrent[]
    /** What a smart search found. */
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
    /** The torrents that the debrid service holds already. What is under a hash says nothing, only that it is there. */
    debridInstantAvailability: { [infoHash: string]: unknown }
    /** Results of these providers show the provider's name. */
    includedSpecialProviders: string[]
}>

export interface TorrentSearchVariables {
    /** Lower case; a smart search may do without. */
    query: string
    episodeNumber: number
    batch: boolean
    media: AnimeMedia
    /** 0 when there is none. */
    absoluteOffset: number
    /** Such as "1080"; empty for any. */
    resolution: string
    type: "smart" | "simple"
    /** A provider extension's id, or several joined with ",". */
    provider: string
    bestRelease: boolean
}

/** A file of a torrent, as the server lists it for a choice. */
export type TorrentFilePreview = Received<{
    /** The debrid service's id; only for its torrents. */
    fileId: string | number
    /** The file's place in the torrent. */
    index: number
    path: string
    displayPath: string
    displayTitle: string
    /** The server takes it for the episode that was asked for. */
    isLikely: boolean
    /** 0 or less when the file holds none. */
    episodeNumber: number
}>

/** The files of a batch torrent, kept so that its other episodes start without a question. */
export type BatchEpisodeFiles = Received<{
    /** The `index` of the file that plays. */
    current: number
    files: Received<{
        /** The file's place in the torrent. */
        index: number
        name: string
        path: string
        episodeNumber: number
    }>[]
    /** The episode that plays, as the media numbers it. */
    currentEpisodeNumber: number
    currentAniDBEpisode: string
}>

/** "prefer" and "avoid" weigh, "only" and "never" exclude. */
export type AutoSelectPreference = "neutral" | "prefer" | "avoid" | "only" | "never"

/** How the server chooses among torrents. */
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
    /** As typed, such as "100MB"; empty for no limit. */
    minSize: string
    /** As typed, such as "2GB"; empty for no limit. */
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
