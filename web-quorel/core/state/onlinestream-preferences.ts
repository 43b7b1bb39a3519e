import { atom } from "jotai"
import { checkedStoredAtom } from "./stored-atom"
import { isBoolean, isRecord, isText, pickMembers, readText } from "./stored-values"

export interface OnlinestreamAudioTrackPreference {
    trackId: number
    language: string
    name: string
}

/** The last selected subtitle track, or `off` if the user turned subtitles off. */
export type OnlinestreamSubtitlePreference = { language: string; label: string } | { off: true }

/** ID of the selected provider extension. */
export const onlinestreamProviderAtom = checkedStoredAtom(
    "tov-onlinestream-provider",
    null,
    (stored) => readText(stored) ?? null,
)
export const onlinestreamServerAtom = checkedStoredAtom("tov-onlinestream-server", undefined, readText)
/** Label of the preferred quality, such as "1080p". */
export const onlinestreamQualityAtom = checkedStoredAtom("tov-onlinestream-quality", undefined, readText)

// The next three preferences are stored separately for each anime, keyed by media ID.
export const onlinestreamDubbedPreferenceByMediaAtom = checkedStoredAtom(
    "tov-onlinestream-dubbed-preference-by-media",
    {},
    (stored) => pickMembers(stored, isBoolean),
)
export const onlinestreamAudioTrackPreferenceByMediaAtom = checkedStoredAtom(
    "tov-onlinestream-audio-track-preference-by-media",
    {},
    (stored) => pickMembers(stored, isAudioTrackPreference),
)
export const onlinestreamSubtitlePreferenceByMediaAtom = checkedStoredAtom(
    "tov-onlinestream-subtitle-preference-by-media",
    {},
    (stored) => pickMembers(stored, isSubtitlePreference),
)

export const onlinestreamEpisodeViewModeAtom = checkedStoredAtom<"list" | "grid">(
    "tov-onlinestream-episode-view-mode",
    "list",
    (stored) => (stored === "grid" ? "grid" : "list"),
)
export const onlinestreamEpisodeNumberAtom = atom<number | null>(null)

function isAudioTrackPreference(value: unknown): value is OnlinestreamAudioTrackPreference {
    return isRecord(value) && typeof value.trackId === "number" && isText(value.language) && isText(value.name)
}

function isSubtitlePreference(value: unknown): value is OnlinestreamSubtitlePreference {
    return isRecord(value) && (value.off === true || (isText(value.language) && isText(value.label)))
}
