import type { Received } from "./received"

/** An episode that the server asks this client to open in the user's external player. */
export type ExternalPlayerEpisode = Received<{
    url: string
    /** 0 if the file isn't matched to an anime. */
    mediaId: number
    episodeNumber: number
    mediaTitle: string
    subtitleUrls: string[]
}>
