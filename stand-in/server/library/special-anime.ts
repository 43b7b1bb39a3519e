import type { FilmOddity } from "../film/film-oddities"

/**
 * Anime that show what few others do, by their number in the catalogue. They are among its first 50, so that a small
 * library has them, too.
 */
export const SPECIAL_ANIME = {
    /** Its files are a Covena host's. */
    ofCovenaHost: 1033,
    /** AniList doesn't know it. */
    ofCustomSource: 1026,
    /** Nobody is sure when it airs. */
    withInaccurateSchedule: 1022,
    /** One file has a number that none of its episodes has. */
    withInvalidEpisode: 1034,
    /** The user has asked which of its episodes are fillers. */
    withFillers: 1013,
    /** Its title and the names of its files hold "&" and "#". */
    withSigns: 1030,
    /** A search for its torrents finds 500. */
    withManyReleases: 1009,
    /** It is airing, and each search for its torrents finds something only when it is repeated. */
    withLateReleases: 1015,
}

/** Anime whose files hold another film than the rest, by their number in the catalogue. */
export const ODD_FILMS: { [id: number]: FilmOddity } = {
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
