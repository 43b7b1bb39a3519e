import type {
    MediastreamMediaContainer,
    MediastreamMediaInfo,
    MediastreamStreamType,
    RequestMediastreamMediaContainerRequest,
} from "@/core/records/mediastream-container"
import type { SaveMediastreamSettingsRequest } from "@/core/records/mediastream-settings"
import type { SampleFile } from "../library/local-files"
import { type Call, FileReply, type Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"
import { hasOddity } from "../video/special-video-marks"
import { writeAssFile } from "../video/subtitle-files"
import { subtitleTracks } from "../video/video"
import { fileStreamOperations, findLibraryFile, readPath, streamVideo, videoOf } from "./file-streams"
import { listLocalSubtitles } from "./local-subtitles"
import { openHls } from "./sample-streams"
import { mediastreamSettings, saveSettings } from "./streaming-settings"

/** Time in ms after which the transcoder gives up on a damaged file. */
const PATIENCE = 8000

/** Timers for transcoding processes that will fail, by client ID. */
const doomedStreams = () => new Map<string, NodeJS.Timeout>()

function stopTranscoding({ state, client }: Call) {
    clearTimeout(state.get(doomedStreams).get(client.id))
    state.get(doomedStreams).delete(client.id)
}

function startTranscoding(call: Call, { name }: SampleFile) {
    stopTranscoding(call)
    if (!hasOddity(name, "untranscodable")) return
    const giveUp = () => call.tell("mediastream-shutdown-stream", `The transcoder has given up: ${name} is damaged`)
    call.state.get(doomedStreams).set(call.client.id, setTimeout(giveUp, PATIENCE).unref())
}

/** Returns the name that represents the file in URLs. */
const nameOf = ({ path }: SampleFile) => Buffer.from(path).toString("base64url")
const findByName = (state: ServerState, name: string) =>
    findLibraryFile(state, Buffer.from(name, "base64url").toString())

function describeStream(state: ServerState, file: SampleFile, streamType: MediastreamStreamType) {
    const streamUrl =
        streamType === "direct"
            ? `/api/v1/mediastream/direct?path=${encodeURIComponent(file.path)}`
            : `/api/v1/mediastream/transcode/${nameOf(file)}/master.m3u8`
    return { streamType, streamUrl, mediaInfo: describeFile(state, file) } satisfies MediastreamMediaContainer
}

function describeFile(state: ServerState, file: SampleFile): MediastreamMediaInfo {
    const { mimeCodec, subtitleTracks, attachments } = videoOf(state, file).metadata
    const [video = "", ...sounds] = /codecs="(.*)"/.exec(mimeCodec ?? "")?.[1]?.split(", ") ?? []
    return {
        path: file.path,
        mimeCodec,
        extension: "mkv",
        video: { mimeCodec: video },
        audios: sounds.map((sound) => ({ mimeCodec: sound })),
        subtitles: (subtitleTracks ?? []).map(({ number, name, language, default: isDefault }, index) => ({
            index,
            title: name,
            language,
            link: `/${nameOf(file)}/${number}.ass`,
            extension: "ass",
            isDefault,
        })),
        fonts: (attachments ?? []).flatMap(({ filename }) => filename ?? []),
    }
}

export const mediastreamOperations: Operations<"MEDIASTREAM"> = {
    GetMediastreamSettings: ({ state }) => state.get(mediastreamSettings),
    SaveMediastreamSettings: (call, { settings }: SaveMediastreamSettingsRequest) =>
        saveSettings(call, mediastreamSettings, settings),
    RequestMediastreamMediaContainer(call, { path, streamType }: RequestMediastreamMediaContainerRequest) {
        const file = findLibraryFile(call.state, path)
        if (streamType === "transcode") startTranscoding(call, file)
        else stopTranscoding(call)
        return describeStream(call.state, file, streamType)
    },
    PreloadMediastreamMediaContainer() {},
    MediastreamShutdownTranscodeStream: stopTranscoding,
    MediastreamLocalSubtitles: ({ state, query }) => listLocalSubtitles(findLibraryFile(state, readPath(query))),
}

/** Handlers for the URLs that `RequestMediastreamMediaContainer` returns. */
export const mediastreamFileOperations = {
    StreamMediaDirectly: ({ state, query }: Call) => streamVideo(state, findLibraryFile(state, readPath(query))),
    StreamTranscoded: ({ state, params }: Call<"file" | "name">) =>
        openHls(params.name, videoOf(state, findByName(state, params.file)).file.duration),
    GetExtractedSubtitles({ state, params }: Call<"file" | "name">) {
        const track = subtitleTracks().find(({ number }) => `${number}.ass` === params.name)
        if (!track) throw new RequestFailure(404, `There is no track ${params.name}`)
        return new FileReply(writeAssFile(videoOf(state, findByName(state, params.file)).file, track), "text/x-ssa")
    },
    GetExtractedFont: fileStreamOperations.GetVideoFont,
}
