/** Opens the file in the media player that the server controls. */
export interface PlaybackPlayVideoRequest {
    path: string
}

export interface PlaybackStartManualTrackingRequest {
    mediaId: number
    /** The episode's `progressNumber`, not its `episodeNumber`. */
    episodeNumber: number
    clientId: string
}

export interface DirectstreamPlayLocalFileRequest {
    path: string
    clientId: string
}

export interface CovenaPlayVideoRequest {
    /** Path on the Covena host. */
    path: string
    mediaId: number
    /** AniDB's episode number. Empty if the file has none. */
    anidbEpisode: string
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
    mediaId: number
    title: string
    image: string
    chapter: string
}
