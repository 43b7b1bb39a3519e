/** A file whose name contains one of these marks has a special video. */
export const SPECIAL_VIDEO_MARKS = {
    /** For VideoCore, the only subtitles are in files next to the video. */
    subtitleFiles: "[SRT]",
    /** Subtitles in the video, and more in files next to it. */
    moreSubtitleFiles: "[ASS and SRT]",
    pictureSubtitles: "[PGS]",
    withoutChapters: "[no chapters]",
    undecodableSound: "[AC3 and Opus]",
    undecodable: "[DivX and AC3]",
    /** Like `undecodable`, but the transcoder also gives up after a few seconds. */
    untranscodable: "[damaged DivX and AC3]",
    slow: "[slow disk]",
    /** The built-in player receives the video 40 seconds after the player has opened. */
    slowToStart: "[slow to start]",
    /** VideoCore shows an error if the browser can't decode HEVC. */
    hevc: "[10-bit HEVC]",
    lowQuality: "(240p)",
} as const

export type VideoOddity = keyof typeof SPECIAL_VIDEO_MARKS

export const hasOddity = (fileName: string, oddity: VideoOddity) => fileName.includes(SPECIAL_VIDEO_MARKS[oddity])
