/** The server opens the file in the player that it controls. */
export interface PlaybackPlayVideoRequest {
    path: string
}

export interface PlaybackStartManualTrackingRequest {
    mediaId: number
    /** The episode's progress number. */
    episodeNumber: number
    /** Empty when there is none. */
    clientId: string
}

export interface DirectstreamPlayLocalFileRequest {
    path: string
    /** Empty when there is none. */
    clientId: string
}

export interface CovenaPlayVideoRequest {
    /** On the host. */
    path: string
    mediaId: number
    /** Empty when the file has none. */
    anidbEpisode: string
    /** Empty when there is none. */
    clientId: string
    /** Else the server decides. */
    forcePlaybackMethod?: string
}

export interface DirectstreamConvertSubsRequest {
    /** Where the subtitle file is; empty when `content` holds its text. */
    url: string
    content: string
    to: "vtt" | "ass"
}

export interface SetDiscordMangaActivityRequest {
    /** 0 when there is none. */
    mediaId: number
    title: string
    image: string
    chapter: string
}
