import type { AnimeEntryEpisode } from "./anime-entry"
import type { OpenUnion, Received } from "./received"

/** A video of an episode from an online streaming provider. */
export type OnlineStreamVideoSource = Received<{
    /** The provider's name for the server that hosts the video. */
    server: string
    url: string
    /** As named by the provider, such as "1080p" or "auto". */
    quality: string
    label: string
    type: OpenUnion<"mp4" | "m3u8" | "unknown">
    /** HTTP headers required to load `url`. */
    headers: { [name: string]: string }
    subtitles: Received<{ url: string; language: string; isDefault: boolean }>[]
}>

/** An episode as listed by the provider. */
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

/** Requests a provider's episodes of an anime. */
export interface OnlineStreamEpisodeListRequest {
    mediaId: number
    provider: string
    dubbed: boolean
}

export interface OnlineStreamEpisodeSourceRequest extends OnlineStreamEpisodeListRequest {
    episodeNumber: number
    /** If true, the server requests the sources from the provider again. */
    refresh?: boolean
}

/** An anime that a manual search found at the provider. */
export type OnlineStreamSearchResult = Received<{
    id: string
    title: string
    /** URL of the anime's page at the provider. */
    url: string
}>

/** The provider's anime that the user has manually matched to an `AnimeEntry`. */
export type OnlineStreamMapping = Received<{
    animeId: string
}>

export interface OnlineStreamMappingRequest {
    provider: string
    mediaId: number
}

/** The stream that the host of a watch party plays. */
export interface OnlineStreamWatchPartyParams {
    mediaId: number
    provider: string
    episodeNumber: number
    server: string
    quality: string
    dubbed: boolean
}
