import type { OpenUnion, Received } from "./received"

/** A rule for automatically downloading an anime's episodes. */
export type AutoDownloaderRule = Received<{
    /** 0 for a new rule. */
    dbId: number
    enabled: boolean
    mediaId: number
    comparisonTitle: string
    /**
     * "likely" compares the parsed torrent name with `comparisonTitle` and the anime's own titles. "contains" requires
     * the torrent name to contain `comparisonTitle`.
     */
    titleComparisonType: OpenUnion<"likely" | "contains">
    /**
     * "recent" selects new episodes that the user hasn't watched yet, "selected" those in `episodeNumbers` that aren't
     * in the library.
     */
    episodeType: OpenUnion<"recent" | "selected">
    episodeNumbers: number[]
    /** Subtracted from a release's episode number: 12 if the release group numbers the first episode 13. */
    customEpisodeNumberAbsoluteOffset: number
    /** Folder in the library in which the files are saved. */
    destination: string
    /** If empty, all release groups are accepted. */
    releaseGroups: string[]
    /** Such as "1080p". Empty for the highest available resolution. */
    resolutions: string[]
    /** A torrent name must contain all of these terms. A term can list variants, separated by commas. */
    additionalTerms: string[]
    /** A torrent name must contain none of these terms. A term can list variants, separated by commas. */
    excludeTerms: string[]
    minSeeders: number
    /** As entered by the user, such as "100MB". Empty for no limit. */
    minSize: string
    /** As entered by the user, such as "2GB". Empty for no limit. */
    maxSize: string
    /** Empty for the default provider. */
    providers: string[]
    /** `dbId` of the rule's profile. Absent if the rule has none. */
    profileId: number
}>

export type AutoDownloaderCondition = Received<{
    id: string
    /** Comma-separated values, or a regular expression if `isRegex` is set. */
    term: string
    isRegex: boolean
    /**
     * "score" adds `score` to the score of matching torrents, "block" rejects matching torrents, "require" rejects
     * torrents that don't match.
     */
    action: "score" | "block" | "require"
    /** -999999 to 999999. */
    score: number
}>

/** Filters shared by several rules. A rule's own filters take precedence. */
export type AutoDownloaderProfile = Received<{
    /** 0 for a new profile. */
    dbId: number
    name: string
    /** True if the profile applies to all rules. */
    global: boolean
    /** In order of preference. If empty, all release groups are accepted. */
    releaseGroups: string[]
    /** In order of preference: the first match wins. */
    resolutions: string[]
    conditions: AutoDownloaderCondition[]
    minimumScore: number
    minSeeders: number
    /** As entered by the user, such as "100MB". Empty for no limit. */
    minSize: string
    /** As entered by the user, such as "2GB". Empty for no limit. */
    maxSize: string
    /** Empty for the default provider. */
    providers: string[]
    /** How long to wait for a better release after the first match. */
    delayMinutes: number
    /** Torrents with a higher score are downloaded without delay. */
    skipDelayScore: number
}>

/** A torrent in the auto downloader's queue. */
export type AutoDownloaderItem = Received<{
    id: number
    mediaId: number
    /** `dbId` of the rule that found the torrent. */
    ruleId: number
    torrentName: string
    /** URL of the torrent's page at the provider. */
    link: string
    magnet: string
    /** True if the file has been downloaded but not scanned yet. */
    downloaded: boolean
    /** True if the download waits for a better release until `delayUntil`. */
    isDelayed: boolean
    delayUntil: string
    createdAt: string
    /** ISO 8601. Comparing these strings sorts items by time. */
    updatedAt: string
}>

export interface SaveAutoDownloaderRuleRequest {
    rule: AutoDownloaderRule
}

export interface DeleteAutoDownloaderItemRequest {
    id: number
}

export interface RunAutoDownloaderSimulationRequest {
    ruleIds: number[]
}
