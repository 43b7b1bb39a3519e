import type { Received } from "./received"

/** An episode that the server wants opened in the user's own player. */
export type ExternalPlayerEpisode = Received<{
    url: string
    /** 0 for a file that is matched to no media. */
    mediaId: number
    episodeNumber: number
    mediaTitle: string
    subtitleUrls: string[]
}>
