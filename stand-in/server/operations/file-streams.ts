import { StreamReply } from "../byte-ranges"
import type { SampleFile } from "../library/local-files"
import { readStreamedPath, streamedFile } from "../library/streamed-file"
import { type Call, FileReply } from "../operation"
import { RequestFailure } from "../request-failure"
import { libraryFiles, type ServerState } from "../server-state"
import { readSlowly } from "../video/slow-disk"
import { hasOddity } from "../video/special-video-marks"
import { writeSubtitleFile } from "../video/subtitle-files"
import { findAttachment, openVideo, type Video } from "../video/video"
import { findAnime } from "./anime"
import { readLocalSubtitles } from "./local-subtitles"
import { readSampleSubtitles } from "./sample-streams"

function findByPath(files: SampleFile[], path: string): SampleFile {
    const file = files.find((each) => each.path === path)
    if (!file) throw new RequestFailure(404, `There is no file ${path}`)
    return file
}

export const findHostFile = (state: ServerState, path: string) => findByPath(state.get(libraryFiles).ofHost, path)

/** Finds a playable file by its path: an episode in a torrent, or a file of the library or of a Covena host. */
export function findStreamedFile(state: ServerState, path: string): SampleFile {
    const streamed = readStreamedPath(path)
    const file = streamed && streamedFile(findAnime(state, streamed.mediaId), streamed.episode)
    const { scanned, ofHost } = state.host.get(libraryFiles)
    return file ?? findByPath([...scanned, ...ofHost], path)
}

export const videoOf = (state: ServerState, file: SampleFile): Video => openVideo(file, findAnime(state, file.mediaId))

/** Clients send paths either as plain text or as base64. */
export function readPath(query: URLSearchParams): string {
    const path = query.get("path") ?? ""
    return path.startsWith("/") ? path : Buffer.from(path, "base64").toString()
}

/** Finds a file in the library, but not among the files of a Covena host. */
export const findLibraryFile = (state: ServerState, path: string) => findByPath(state.get(libraryFiles).scanned, path)

export function streamVideo(state: ServerState, sampleFile: SampleFile): StreamReply {
    const { file } = videoOf(state, sampleFile)
    const read = (from: number, to: number) => file.read(from, to)
    const isSlow = hasOddity(sampleFile.name, "slow")
    return new StreamReply(file.size, isSlow ? (from, to) => readSlowly(read(from, to)) : read, "video/x-matroska")
}

function throwIfMissing<Value>(value: Value | undefined, name: string): Value {
    if (value === undefined) throw new RequestFailure(404, `There is no ${name}`)
    return value
}

function readSubtitleFile(state: ServerState, track: number, query: URLSearchParams): string {
    return writeSubtitleFile(videoOf(state, findStreamedFile(state, query.get("path") ?? "")).file, track)
}

export const LOW_QUALITY = "240p"

/** Replaces the quality in the file's name. `openVideo` selects the sample video by this name. */
const inQuality = (file: SampleFile, quality: string | null) =>
    quality ? { ...file, name: file.name.replace("1080p", quality) } : file

const SUBTITLE_FILE_PATH = /^\/api\/v1\/directstream\/subs\/(\d+)$/

/**
 * Returns the subtitles at a URL. Sends no request for this server's own URLs, because their port may only be valid for
 * the client.
 */
export async function readSubtitlesAt(state: ServerState, address: string): Promise<string> {
    const { pathname, searchParams } = new URL(address)
    const track = SUBTITLE_FILE_PATH.exec(pathname)?.[1]
    if (track) return readSubtitleFile(state, Number(track), searchParams)
    return readSampleSubtitles(state, pathname) ?? (await fetch(address)).text()
}

/** Handlers for the URLs that players and browsers open. */
export const fileStreamOperations = {
    StreamLibraryFile({ state, query }: Call) {
        const path = readPath(query)
        return readLocalSubtitles(state, path) ?? streamVideo(state, findLibraryFile(state, path))
    },
    StreamHostFile: ({ state, query }: Call) => streamVideo(state, findHostFile(state, readPath(query))),
    StreamDirectly: ({ state, query }: Call) =>
        streamVideo(state, inQuality(findStreamedFile(state, query.get("path") ?? ""), query.get("quality"))),
    GetVideoFont({ params }: Call<"name">) {
        const font = throwIfMissing(findAttachment(params.name), params.name)
        return new FileReply(font.data, font.type)
    },
    GetSubtitleFile: ({ state, params, query }: Call<"track">) =>
        new FileReply(readSubtitleFile(state, Number(params.track), query), "application/x-subrip"),
}
