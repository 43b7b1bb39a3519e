import type { MkvMetadata, MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { SampleFile } from "../library/local-files"
import type { SampleAnime } from "../library/sample-library"
import { chaptersOf } from "./chapters"
import { EpisodeFile } from "./episode-file"
import { PICTURE_TRACK, toPictureEvents } from "./picture-subtitles"
import { readSampleFile } from "./sample-folder"
import { readSampleVideo, renameCodec, type SampleVideo, type Track } from "./sample-video"
import { hasOddity } from "./special-video-marks"

export interface Video {
    file: EpisodeFile
    metadata: MkvMetadata
    /** Returns the subtitles between two positions in seconds, as VideoCore receives them. */
    subtitlesBetween(from: number, to: number): MkvSubtitleEvent[]
}

/**
 * Opens a file's video, which repeats a sample video for the length of the episode. Marks in the file's name select
 * another sample or special features.
 */
export function openVideo({ name }: Pick<SampleFile, "name">, { media }: SampleAnime): Video {
    const sample = chooseSample(name)
    const duration = media.duration * 60
    const chapters = hasOddity(name, "withoutChapters") ? [] : chaptersOf(duration, media.format)
    const file = new EpisodeFile(sample, duration, chapters)
    const ofKind = (kind: string) => sample.tracks.filter((track) => track.kind === kind)
    const lines = hasOddity(name, "subtitleFiles") ? [] : ofKind("subtitles")
    const isDisc = hasOddity(name, "pictureSubtitles")
    const tracks = isDisc ? [...ofKind("video"), ...ofKind("audio"), PICTURE_TRACK] : sample.tracks
    return {
        file,
        metadata: {
            mimeCodec: `video/x-matroska; codecs="${codecsOf(sample).join(", ")}"`,
            videoTracks: ofKind("video").map(({ codecID }) => ({ codecID })),
            audioTracks: ofKind("audio").map((track) => ({ ...describeTrack(track), codecPrivate: "" })),
            subtitleTracks: isDisc ? [PICTURE_TRACK] : lines.map(describeTrack),
            chapters,
            attachments: sample.attachments.map(({ filename }) => ({ type: "font", filename })),
            tracks: tracks.map(({ codecID }) => ({ codecID })),
        },
        subtitlesBetween(from, to) {
            const events = file.subtitlesBetween(from, to)
            if (isDisc) return toPictureEvents(events.filter(({ trackNumber }) => trackNumber === lines[0]?.number))
            return lines.length > 0 ? events : []
        },
    }
}

function chooseSample(name: string): SampleVideo {
    if (hasOddity(name, "lowQuality")) return readSample("low-quality.mkv")
    if (hasOddity(name, "hevc")) return readSample("hevc.mkv")
    const isUndecodable = hasOddity(name, "undecodable") || hasOddity(name, "untranscodable")
    return readSample("episode.mkv", isUndecodable ? 3 : hasOddity(name, "undecodableSound") ? 1 : 0)
}

const samples = new Map<string, SampleVideo>()

/**
 * Reads a sample video. `undecodableTracks` is the number of tracks that browsers can't decode: first the audio tracks,
 * then the video track.
 */
function readSample(fileName = "episode.mkv", undecodableTracks = 0): SampleVideo {
    const key = `${fileName} ${undecodableTracks}`
    const known = samples.get(key)
    if (known) return known
    const video = readSampleFile(fileName)
    if (!video) throw new Error(`The sample video ${fileName} is missing`)
    const sample = readSampleVideo(
        ["A_OPUS", "A_OPUS", "V_AV1"]
            .slice(0, undecodableTracks)
            .reduce((file, codec) => renameCodec(file, codec, codec === "V_AV1" ? "V_DIV" : "A_AC3"), video),
    )
    samples.set(key, sample)
    return sample
}

const CODECS: { [codecID: string]: string } = {
    V_AV1: "av01.0.04M.08",
    V_DIV: "divx",
    "V_MPEGH/ISO/HEVC": "hvc1.2.4.L90.B0",
    A_OPUS: "opus",
    A_AC3: "ac-3",
}

/** Returns the codecs as in MIME types, the video codec first. */
const codecsOf = ({ tracks }: Pick<SampleVideo, "tracks">) => [
    ...new Set(tracks.flatMap(({ codecID }) => CODECS[codecID] ?? [])),
]

function describeTrack({ number, name, language, codecID, codecPrivate, ...flags }: Track): MkvTrackInfo {
    return {
        number,
        name,
        language,
        languageIETF: language.slice(0, 2),
        codecID,
        // Like a real server, add a null character to the ASS header.
        codecPrivate: `${codecPrivate}\0`,
        default: flags.default,
        forced: flags.forced,
    }
}

export const subtitleTracks = () => readSample().tracks.filter(({ kind }) => kind === "subtitles")

export const findAttachment = (filename: string) =>
    readSample().attachments.find((attachment) => attachment.filename === filename)

/** Returns the Spanish translation of a line from the sample's first subtitle track. */
export function translateLine(text: string): string | undefined {
    const [english, spanish] = subtitleTracks()
    const { subtitles } = readSample()
    const original = subtitles.find((line) => line.trackNumber === english?.number && line.text === text)
    return subtitles.find(
        (line) => line.trackNumber === spanish?.number && original && line.startTime === original.startTime,
    )?.text
}
