import type { Received } from "./received"

/** "nc" stands for videos that are neither main episodes nor specials, such as openings and trailers. */
export type EpisodeType = "main" | "special" | "nc"

/** The episode that a file is matched to. */
export type LocalFileMetadata = Received<{
    /** Episode number within the anime. 1 for movies. */
    episode: number
    /** AniDB's episode number, such as "4", or "S1" for a special. */
    aniDBEpisode: string
    type: EpisodeType
}>

/** Information parsed from the name of a file or folder. Numbers are strings, as written in the name. */
export type LocalFileParsedInfo = Received<{
    /** The name before parsing. */
    original: string
    title: string
    episode: string
    season: string
    part: string
    episodeTitle: string
}>

/** A video file in the library. */
export type LocalFile = Received<{
    /** Absolute path on the machine that has the file: the server's or a Covena host's. */
    path: string
    name: string
    /** 0 if the file isn't matched. */
    mediaId: number
    /** True if the user has confirmed the match. */
    locked: boolean
    ignored: boolean
    parsedInfo: LocalFileParsedInfo
    /** Parsed from the names of the folders that contain the file. */
    parsedFolderInfo: LocalFileParsedInfo[]
    metadata: LocalFileMetadata
}>

/** Applies an action to all files in the library. */
export interface LocalFileBulkActionRequest {
    action: "lock" | "unlock"
}

export interface UpdateLocalFilesRequest {
    paths: string[]
    action: "lock" | "unlock" | "ignore" | "unignore" | "unmatch"
}

/** New values for the file at `path`. */
export type UpdateLocalFileDataRequest = Pick<LocalFile, "path" | "metadata" | "locked" | "ignored" | "mediaId">

export interface DeleteLocalFilesRequest {
    paths: string[]
}

export interface ImportLocalFilesRequest {
    /** Path of a JSON file on the server's machine. Its content replaces the library's data about local files. */
    dataFilePath: string
}

export interface SuperUpdateLocalFilesRequest {
    files: {
        path: string
        newName?: string
        metadata?: LocalFileMetadata
    }[]
}
