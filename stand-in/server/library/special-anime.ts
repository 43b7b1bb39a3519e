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
}
