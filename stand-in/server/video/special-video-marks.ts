/** Marks in a file's name that select a special video. Renaming a file so that it contains a mark changes its video. */
export const SPECIAL_VIDEO_MARKS = {
    /** Subtitle files next to the video. Browsers render them as captions. */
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
    /** The player receives the video 40 seconds after it opened. */
    slowToStart: "[slow to start]",
    /** Browsers play only the audio; the native player also shows the video. */
    hevc: "[10-bit HEVC]",
    lowQuality: "(240p)",
} as const

export type VideoOddity = keyof typeof SPECIAL_VIDEO_MARKS

export const hasOddity = (fileName: string, oddity: VideoOddity) => fileName.includes(SPECIAL_VIDEO_MARKS[oddity])
