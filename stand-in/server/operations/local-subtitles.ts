import type { SampleFile } from "../library/local-files"
import { FileReply } from "../operation"
import { libraryFiles, type ServerState } from "../server-state"
import { hasOddity } from "../video/special-video-marks"
import { writeSubtitleFile } from "../video/subtitle-files"
import { openVideo, subtitleTracks } from "../video/video"
import { findAnime } from "./anime"

const PATH = /\.(\w+)\.srt$/

/** Lists the subtitle files next to a video, which are named after it. */
export function listLocalSubtitles({ name, path }: SampleFile) {
    if (!hasOddity(name, "subtitleFiles") && !hasOddity(name, "moreSubtitleFiles")) return []
    return subtitleTracks().map(({ language }) => ({ path: path.replace(/\.mkv$/, `.${language}.srt`) }))
}

/** Returns undefined unless the path belongs to a subtitle file next to a video. */
export function readLocalSubtitles(state: ServerState, path: string): FileReply | undefined {
    const [, language] = PATH.exec(path) ?? []
    const video = language && state.get(libraryFiles).scanned.find((file) => file.path === path.replace(PATH, ".mkv"))
    const track = subtitleTracks().find((each) => each.language === language)
    if (!video || !track) return undefined
    const { file } = openVideo(video, findAnime(state, video.mediaId))
    return new FileReply(writeSubtitleFile(file, track.number), "application/x-subrip")
}
