import { toComparable } from "@/core/browser/comparable-text"
import type { MpvTrack } from "@/core/state/mpv-core"
import type { TrackOption } from "@/player/interface/menus/track-options"
import { splitList } from "@/player/logic/split-list"
import { trackMatchesLanguage } from "@/player/logic/track-language"

type TrackKind = "audio" | "subtitle" | "video"

/** Patterns for codec names, each with the label to show. The first match applies. */
const CODEC_LABELS: { [Kind in TrackKind]?: [RegExp, string][] } = {
    subtitle: [
        [/ass/, "ASS"],
        [/ssa/, "SSA"],
        [/pgs|hdmv/, "PGS"],
        [/srt|subrip/, "SRT"],
        [/vtt/, "VTT"],
    ],
    audio: [
        [/aac/, "AAC"],
        [/ac-?3/, "AC3"],
        [/dts/, "DTS"],
        [/flac/, "FLAC"],
        [/opus/, "OPUS"],
        [/truehd/, "TRUEHD"],
    ],
}

export function normalizeTrackType({ type }: Pick<MpvTrack, "type">): TrackKind | undefined {
    if (type === "sub" || type === "subtitle") return "subtitle"
    return type === "audio" || type === "video" ? type : undefined
}

export function listTracks(tracks: MpvTrack[], kind: TrackKind): MpvTrack[] {
    return tracks.filter((track) => normalizeTrackType(track) === kind)
}

/** Returns the track whose language comes first in `preference`, or `{ id: "no" }` to turn subtitles off. */
export function pickPreferredTrack(
    tracks: MpvTrack[],
    kind: "audio" | "subtitle",
    preference: string,
    blacklist = "",
): { id: number | "no" } | undefined {
    const ignored = splitList(toComparable(blacklist))
    const candidates = listTracks(tracks, kind).filter(
        ({ title }) => !ignored.some((name) => toComparable(title).includes(name)),
    )
    for (const wanted of splitList(preference.toLowerCase())) {
        if (wanted === "none") return kind === "subtitle" ? { id: "no" } : undefined
        const match = candidates.find(({ lang, title }) =>
            trackMatchesLanguage({ language: lang, label: title }, wanted),
        )
        if (match) return match
    }
    return undefined
}

export function toTrackOption(track: MpvTrack): TrackOption {
    const { id, title, lang } = track
    const language = lang?.toUpperCase()
    const label = title || language || `Track ${id}`
    const codec = getCodecLabel(track)
    const isShown = language === title?.toUpperCase() || language === label
    const details = [language && !isShown && language, codec].filter(Boolean).join("/")
    return { label, value: id, moreInfo: details || undefined }
}

function getCodecLabel(track: MpvTrack): string | undefined {
    const codec = track.codec?.toLowerCase()
    if (!codec) return undefined
    const rules = CODEC_LABELS[normalizeTrackType(track) ?? "video"]
    return rules?.find(([pattern]) => pattern.test(codec))?.[1] ?? codec.toUpperCase()
}
