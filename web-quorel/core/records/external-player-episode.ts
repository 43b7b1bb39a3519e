import type { Received } from "./received"

/** An episode that the server asks this client to open in the user's external player. */
export type ExternalPlayerEpisode = Received<{
    url: string
    /** If 0, the client doesn't track the user's progress. */
    mediaId: number
    episodeNumber: number
    mediaTitle: string
    subtitleUrls: string[]
}>
