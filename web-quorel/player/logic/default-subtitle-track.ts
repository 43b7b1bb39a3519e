/*
 * Chooses the subtitle track for a video from the user's wishes and the file's flags. Blocked
 * tracks are removed first, then the preferred languages are tried in order, and the flags decide
 * only if no language matches.
 */
import { toComparable } from "@/core/browser/comparable-text"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import { splitList } from "./split-list"
import { trackMatchesLanguage } from "./track-language"

export interface SubtitleCandidate {
    /**
     * Returned to identify the chosen track, so it must be unique and must not be -1, which stands
     * for no track.
     */
    number: number
    language?: string | null
    label?: string | null
    title?: string | null
    default?: boolean | null
    forced?: boolean | null
}

type SubtitleWishes = Pick<VideoCoreSettings, "preferredSubtitleLanguage" | "preferredSubtitleBlacklist">

/** Returns the number of the track to select by default, or -1 for none. */
export function pickDefaultSubtitleTrack(
    { preferredSubtitleLanguage, preferredSubtitleBlacklist }: SubtitleWishes,
    tracks: SubtitleCandidate[] | null | undefined,
): number {
    // Filtering comes first, so that a blocked track can't win by being forced or default.
    const candidates = dropBlocked(tracks ?? [], splitList(preferredSubtitleBlacklist ?? ""))
    for (const language of splitList(preferredSubtitleLanguage)) {
        // Returns instead of ending the loop, because the fallback below would otherwise still
        // select a track.
        if (language.toLowerCase() === "none") return -1
        const matching = candidates.filter((track) => trackMatchesLanguage(track, language))
        const chosen = matching.find(({ forced }) => forced) ?? matching[0]
        if (chosen) return chosen.number
    }
    const chosen = candidates.find((track) => track.default) ?? candidates.find(({ forced }) => forced) ?? candidates[0]
    return chosen?.number ?? -1
}

/** Removes tracks whose label contains a blocked word, unless there is only one track. */
function dropBlocked(tracks: SubtitleCandidate[], blockedWords: string[]): SubtitleCandidate[] {
    if (tracks.length < 2) return tracks
    const isBlocked = (label: string) => blockedWords.some((word) => toComparable(label).includes(toComparable(word)))
    // Tracks without a label are kept, and `title` isn't checked.
    return tracks.filter(({ label }) => !label || !isBlocked(label))
}
