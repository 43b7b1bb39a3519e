import type { SubtitleFileTrack } from "@/core/records/playback-info"
import type { EpisodeFile } from "./episode-file"
import type { Track } from "./sample-video"

/** Returns a subtitle track of the video as a SubRip file. */
export function writeSubtitleFile(file: EpisodeFile, trackNumber: number): string {
    const lines = file.subtitlesBetween(0, file.duration).filter((event) => event.trackNumber === trackNumber)
    const blocks = lines.map(({ startTime, duration, text }, index) => {
        const words = text.replace(/\{[^}]*\}/g, "").replaceAll("\\N", "\n")
        return `${index + 1}\n${writeTime(startTime)} --> ${writeTime(startTime + duration)}\n${words}\n`
    })
    return blocks.join("\n")
}

/** Converts a subtitle track of the video back to an ASS file. */
export function writeAssFile(file: EpisodeFile, { number, codecPrivate }: Pick<Track, "number" | "codecPrivate">) {
    const lines = file.subtitlesBetween(0, file.duration).filter((event) => event.trackNumber === number)
    const dialogue = lines.map(({ startTime, duration, text, extraData }) => {
        const { layer, style, name, marginL, marginR, marginV, effect } = extraData
        const times = [startTime, startTime + duration].map((time) => writeTime(time).slice(1, -1).replace(",", "."))
        return `Dialogue: ${[layer, ...times, style, name, marginL, marginR, marginV, effect, text].join(",")}`
    })
    return [codecPrivate.trimEnd(), ...dialogue, ""].join("\n")
}

const writeTime = (milliseconds: number) => new Date(milliseconds).toISOString().slice(11, 23).replace(".", ",")

/** Lists the subtitle files next to the video, each with its own URL. */
export function listSubtitleFiles(
    tracks: Track[],
    addressOf: (track: Track) => string,
    useLibassRenderer: boolean,
): SubtitleFileTrack[] {
    return tracks.map((track, index) => ({
        index,
        src: addressOf(track),
        type: "srt",
        label: `${track.name} (file)`,
        language: track.language,
        default: index === 0,
        useLibassRenderer,
    }))
}
