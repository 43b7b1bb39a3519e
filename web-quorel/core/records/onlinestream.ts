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

export type OnlineStreamEpisodeSource = Received<{
    videoSources: OnlineStreamVideoSource[]
}>
