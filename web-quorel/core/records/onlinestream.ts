import type { AnimeEntryEpisode } from "./anime-entry"
import type { OrOther, Received } from "./received"

/** A video of an episode at an online-stream provider. */
export type OnlineStreamVideoSource = Received<{
    /** The provider's name for where it lies. */
    server: string
    url: string
    /** In the provider's own words, such as "1080p" or "auto". */
    quality: string
    label: string
    type: OrOther<"mp4" | "m3u8" | "unknown">
    /** What a request for it must carry. */
    headers: { [name: string]: string }
    subtitles: Received<{ url: string; language: string; isDefault: boolean }>[]
}>

/** An episode as the provider lists it. */
export type OnlineStreamEpisode = Received<{
    number: number
    title: string
    description: string
    image: string
    isFiller: boolean
    metadata: AnimeEntryEpisode
}>

export type OnlineStreamEpisodeList = Received<{
    episodes: OnlineStreamEpisode[]
}>

export type OnlineStreamEpisodeSource = Received<{
    videoSources: OnlineStreamVideoSource[]
}>

/** A media at a provider. */
export interface OnlineStreamEpisodeListRequest {
    mediaId: number
    provider: string
    dubbed: boolean
}

export interface OnlineStreamEpisodeSourceRequest extends OnlineStreamEpisodeListRequest {
    episodeNumber: number
    /** Asks the provider anew. */
    refresh?: boolean
}

/** A show that a search by hand found at the provider. */
export type OnlineStreamSearchResult = Received<{
    id: string
    title: string
    /** The show's page. */
    url: string
}>

/** The show that the user has matched an anime to. */
export type OnlineStreamMapping = Received<{
    animeId: string
}>

export interface OnlineStreamMappingRequest {
    provider: string
    mediaId: number
}

/** What the host of a watch party streams. */
export interface OnlineStreamWatchPartyParams {
    mediaId: number
    provider: string
    episodeNumber: number
    server: string
    quality: string
    dubbed: boolean
}
