import type { Received } from "./received"

/** Main episodes, specials, and everything else (openings, trailers). */
export type EpisodeType = "main" | "special" | "nc"

/** The episode that a file is matched to. */
export type LocalFileMetadata = Received<{
    /** Counted within the media; 1 for a movie. */
    episode: number
    /** AniDB's name for the episode, such as "4" or "S1". */
    aniDBEpisode: string
    type: EpisodeType
}>

/** What was read out of a file's or a folder's name; numbers as they are written there. */
export type LocalFileParsedInfo = Received<{
    /** The name itself. */
    original: string
    title: string
    episode: string
    season: string
    part: string
    episodeTitle: string
}>

/** A video file of the library. */
export type LocalFile = Received<{
    /** Absolute, on the server's machine; identifies the file. */
    path: string
    name: string
    /** 0 when the file is not matched. */
    mediaId: number
    /** The user has confirmed the match. */
    locked: boolean
    ignored: boolean
    parsedInfo: LocalFileParsedInfo
    /** One for each folder that holds the file. */
    parsedFolderInfo: LocalFileParsedInfo[]
    metadata: LocalFileMetadata
}>

/** Changes every file of the library. */
export interface LocalFileBulkActionRequest {
    action: "lock" | "unlock"
}

export interface UpdateLocalFilesRequest {
    paths: string[]
    action: "lock" | "unlock" | "ignore" | "unignore" | "unmatch"
}

/** The whole editable state of one file. */
export type UpdateLocalFileDataRequest = Pick<LocalFile, "path" | "metadata" | "locked" | "ignored" | "mediaId">

export interface DeleteLocalFilesRequest {
    paths: string[]
}

export interface ImportLocalFilesRequest {
    /** A JSON file on the server's machine. Its data replace the library's. */
    dataFilePath: string
}

export interface SuperUpdateLocalFilesRequest {
    files: {
        path: string
        newName?: string
        metadata?: LocalFileMetadata
    }[]
}
