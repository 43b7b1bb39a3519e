/*
 * Converts the different track and source records of the player into one shape for the menus. The
 * track functions take the first usable text as the label, ending with a numbered "Track" name,
 * and put the language code next to it where they have one. Empty names count as missing because
 * the fallbacks use ||.
 */
import type { MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { Received } from "@/core/records/received"
import type { CaptionTrackListItem, SubtitleTrackListItem } from "../../logic/subtitle-track-list"
import type { HlsAudioTrack } from "../../stream/hls-tracks"

/** A menu option for a track or a video source. */
export interface TrackOption {
    label: string
    value: number
    moreInfo?: string
}

const CODEC_LABELS: { [codecID: string]: string } = {
    "S_TEXT/ASS": "ASS",
    "S_TEXT/SSA": "SSA",
    "S_TEXT/UTF8": "TEXT",
    "S_HDMV/PGS": "PGS",
}

export function getSubtitleCodecLabel(codecID: string): string {
    return CODEC_LABELS[codecID] ?? "unknown"
}

export function toHlsAudioTrackOption({ id, name, language }: HlsAudioTrack): TrackOption {
    const code = language?.toUpperCase()
    // The id counts from zero, so id 0 without a name or language becomes "Track 1".
    return { label: name || code || `Track ${id + 1}`, value: id, moreInfo: code }
}

export function toMkvAudioTrackOption({ number, name, language, languageIETF }: MkvTrackInfo): TrackOption {
    const code = language?.toUpperCase()
    // Without a number, the option gets the value 0 and, if nothing else names it, the label
    // "Track 0". Unlike HLS ids, the number is shown unchanged.
    const value = number ?? 0
    return { label: name || code || languageIETF?.toUpperCase() || `Track ${value}`, value, moreInfo: code }
}

export function toSubtitleManagerTrackOption(track: SubtitleTrackListItem): TrackOption {
    const { number, label, language, languageIETF, codecID } = track
    const name = label || language?.toUpperCase() || languageIETF?.toUpperCase() || `Track ${number}`
    // Extra text is left out if it would only repeat the label: label "eng" with language "eng"
    // gives just "eng". Label "English" with "eng" and "S_TEXT/ASS" gives "ENG/ASS".
    if (!language || language === label) return { label: name, value: number }
    const codec = codecID ? `/${getSubtitleCodecLabel(codecID)}` : ""
    return { label: name, value: number, moreInfo: `${language.toUpperCase()}${codec}` }
}

export function toCaptionTrackOption({ number, label, language }: CaptionTrackListItem): TrackOption {
    const code = language?.toUpperCase()
    // Compares the raw values, before upper-casing. An empty label with language "fr" therefore
    // shows "FR" both as label and as extra text.
    const moreInfo = language === label ? undefined : code
    return { label: label || code || `Track ${number + 1}`, value: number, moreInfo }
}

export function toVideoSourceOptions(
    sources: Received<{ index: number; resolution: string; label: string }>[],
): TrackOption[] {
    // Lists the sources in reverse order. The reversal works in place, but on the new array from
    // map, so the caller's array keeps its order.
    return sources
        .map(({ index, resolution, label }) => ({
            value: index ?? 0,
            label: resolution ?? "",
            moreInfo: label ?? undefined,
        }))
        .reverse()
}
