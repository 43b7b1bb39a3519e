import { atom } from "jotai"
import { checkedStoredAtom } from "./stored-atom"
import { isBoolean, isRecord, isText, pickMembers, readText } from "./stored-values"

export interface OnlinestreamAudioTrackPreference {
    trackId: number
    language: string
    name: string
}

/** The subtitle track that was last chosen, or that none was wanted. */
export type OnlinestreamSubtitlePreference = { language: string; label: string } | { off: true }

/** The id of a provider extension. */
export const onlinestreamProviderAtom = checkedStoredAtom(
    "tov-onlinestream-provider",
    null,
    (stored) => readText(stored) ?? null,
)
export const onlinestreamServerAtom = checkedStoredAtom("tov-onlinestream-server", undefined, readText)
/** As the source labels it, such as "1080p". */
export const onlinestreamQualityAtom = checkedStoredAtom("tov-onlinestream-quality", undefined, readText)

// Choices for each anime, by its media id.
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
