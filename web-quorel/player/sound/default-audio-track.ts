import type { MkvTrackInfo } from "@/core/records/mkv-metadata"
import { splitList } from "../logic/split-list"
import { trackMatchesLanguage } from "../logic/track-language"
import type { HlsAudioTrack } from "../stream/hls-tracks"

/**
 * Returns the number of the track in the user's preferred language, or else of the file's default or forced track.
 * Undefined if there is no such track; the browser then selects one.
 */
export function pickAudioTrack(preferredLanguages: string, tracks: MkvTrackInfo[]): number | undefined {
    for (const language of splitList(preferredLanguages)) {
        const matching = tracks.filter((track) =>
            trackMatchesLanguage({ language: track.language, label: track.name }, language),
        )
        const chosen = matching.find((track) => track.default) ?? matching[0]
        if (chosen) return chosen.number ?? undefined
    }
    const marked = tracks.find((track) => track.default) ?? tracks.find((track) => track.forced)
    return marked?.number ?? undefined
}

export function pickHlsAudioTrack(preferredLanguages: string, tracks: HlsAudioTrack[]): number | undefined {
    for (const language of splitList(preferredLanguages)) {
        const chosen = tracks.find((track) =>
            trackMatchesLanguage({ language: track.language, label: track.name }, language),
        )
        if (chosen) return chosen.id
    }
    return (tracks.find((track) => track.default) ?? tracks[0])?.id
}
