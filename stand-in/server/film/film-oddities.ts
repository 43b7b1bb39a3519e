/** What a mark in a file's name says of the film in it. A file that is renamed to carry one becomes such a film. */
export const FILM_ODDITIES = {
    /** Beside the file; browsers draw them as captions. */
    subtitleFiles: "[SRT]",
    /** The file's own, and others beside it. */
    moreSubtitleFiles: "[ASS and SRT]",
    pictureSubtitles: "[PGS]",
    withoutChapters: "[no chapters]",
    undecodableSound: "[AC3 and Opus]",
    undecodable: "[DivX and AC3]",
    /** As undecodable, and the transcoder gives up on it after a few seconds. */
    untranscodable: "[damaged DivX and AC3]",
    slow: "[slow disk]",
    /** Comes to the client's player 40 seconds after that has opened. */
    slowToStart: "[slow to start]",
    /** Browsers play its sound only; the native player shows it. */
    hevc: "[10-bit HEVC]",
    lowQuality: "(240p)",
} as const

export type FilmOddity = keyof typeof FILM_ODDITIES

export const hasOddity = (fileName: string, oddity: FilmOddity) => fileName.includes(FILM_ODDITIES[oddity])
