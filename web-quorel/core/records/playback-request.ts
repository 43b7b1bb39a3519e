/** Opens the file in the media player that the server controls. */
export interface PlaybackPlayVideoRequest {
    path: string
}

export interface PlaybackStartManualTrackingRequest {
    mediaId: number
    /** The episode's `progressNumber`. */
    episodeNumber: number
    /** Empty if this client has no ID yet. */
    clientId: string
}

export interface DirectstreamPlayLocalFileRequest {
    path: string
    /** Empty if this client has no ID yet. */
    clientId: string
}

export interface CovenaPlayVideoRequest {
    /** Path on the Covena host. */
    path: string
    mediaId: number
    /** AniDB's episode number. Empty if the file has none. */
    anidbEpisode: string
    /** Empty if this client has no ID yet. */
    clientId: string
    /** If absent, the server chooses the method. */
    forcePlaybackMethod?: string
}

export interface DirectstreamConvertSubsRequest {
    /** URL of the subtitle file. Can be empty if `content` contains the file's text. */
    url: string
    content: string
    to: "vtt" | "ass"
}

export interface SetDiscordMangaActivityRequest {
    /** 0 if the manga has no media ID. */
    mediaId: number
    title: string
    image: string
    chapter: string
}
