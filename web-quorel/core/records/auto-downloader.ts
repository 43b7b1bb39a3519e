import type { OrOther, Received } from "./received"

/** Looks for releases of one anime. */
export type AutoDownloaderRule = Received<{
    /** 0 for a new rule. */
    dbId: number
    enabled: boolean
    mediaId: number
    comparisonTitle: string
    /** "likely" compares the parsed name with all titles; "contains" wants `comparisonTitle` in the name. */
    titleComparisonType: OrOther<"likely" | "contains">
    /** "recent": new episodes that are not watched yet; "selected": those of `episodeNumbers`. */
    episodeType: OrOther<"recent" | "selected">
    episodeNumbers: number[]
    /** Taken from a release's episode number: 12 for a group that calls the first episode 13. */
    customEpisodeNumberAbsoluteOffset: number
    /** A folder of the library. */
    destination: string
    /** Empty for any. */
    releaseGroups: string[]
    /** Such as "1080p"; empty for the highest. */
    resolutions: string[]
    /** All must appear; each may hold variants, separated by commas. */
    additionalTerms: string[]
    /** None may appear; each may hold variants, separated by commas. */
    excludeTerms: string[]
    minSeeders: number
    /** As typed, such as "100MB"; empty for no limit. */
    minSize: string
    /** As typed, such as "2GB"; empty for no limit. */
    maxSize: string
    /** Empty for the default provider. */
    providers: string[]
    /** The `dbId` of its profile; absent when it has none. */
    profileId: number
}>

export type AutoDownloaderCondition = Received<{
    id: string
    /** Values separated by commas, or one regular expression. */
    term: string
    isRegex: boolean
    /** "score" adds `score` for a match; "block" refuses a match, "require" anything else. */
    action: "score" | "block" | "require"
    /** -999999 to 999999. */
    score: number
}>

/** Filters that several rules share. */
export type AutoDownloaderProfile = Received<{
    /** 0 for a new profile. */
    dbId: number
    name: string
    /** It applies to every rule. */
    global: boolean
    /** The first that matches wins; empty for any. */
    releaseGroups: string[]
    /** The first that matches wins; empty for any. */
    resolutions: string[]
    conditions: AutoDownloaderCondition[]
    minimumScore: number
    minSeeders: number
    /** As typed, such as "100MB"; empty for no limit. */
    minSize: string
    /** As typed, such as "2GB"; empty for no limit. */
    maxSize: string
    /** Empty for the default provider. */
    providers: string[]
    /** How long to wait for a better release, from the first match on. */
    delayMinutes: number
    /** A torrent that scores more is taken at once. */
    skipDelayScore: number
}>

/** A torrent that was found and waits. */
export type AutoDownloaderItem = Received<{
    id: number
    mediaId: number
    /** The `dbId` of the rule that found it. */
    ruleId: number
    torrentName: string
    /** The torrent's page at the provider. */
    link: string
    magnet: string
    /** The file is there and waits for the next scan. */
    downloaded: boolean
    /** It waits for a better release, until `delayUntil`. */
    isDelayed: boolean
    /** Date text. */
    delayUntil: string
    /** Date text. */
    createdAt: string
    /** ISO 8601, so that its text sorts by time. */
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
