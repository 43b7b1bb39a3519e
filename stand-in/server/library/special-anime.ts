import type { VideoOddity } from "../video/special-video-marks"

/**
 * Catalog IDs of anime with rare properties. They are among the first 50, so that small libraries also contain them.
 */
export const SPECIAL_ANIME = {
    ofCovenaHost: 1033,
    ofCustomSource: 1026,
    withInaccurateSchedule: 1022,
    /** One of its files has a number that matches no episode. */
    withInvalidEpisode: 1034,
    /** The user has already requested to mark its filler episodes. */
    withFillers: 1013,
    /** Its title and file names contain "&" and "#". */
    withSigns: 1030,
    /** A search for its torrents returns 500 results. */
    withManyReleases: 1009,
    /** An airing anime. The first search for its torrents finds none, but repeating the same search does. */
    withLateReleases: 1015,
}

/** Anime whose files contain special videos, by ID in the catalog. */
export const ODD_VIDEOS: { [id: number]: VideoOddity } = {
    1010: "subtitleFiles",
    1025: "moreSubtitleFiles",
    1012: "pictureSubtitles",
    1014: "withoutChapters",
    1020: "undecodableSound",
    1021: "undecodable",
    1035: "untranscodable",
    1023: "slow",
    1036: "slowToStart",
    1044: "hevc",
}
