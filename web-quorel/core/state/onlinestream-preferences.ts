import { atom } from "jotai"
import { storedAtom } from "./stored-atom"

export interface OnlinestreamAudioTrackPreference {
    trackId: number
    language: string
    name: string
}

/** The subtitle track that was last chosen, or that none was wanted. */
export type OnlinestreamSubtitlePreference = { language: string; label: string } | { off: true }

/** The id of a provider extension. */
export const onlinestreamProviderAtom = storedAtom<string | null>("tov-onlinestream-provider", null)
export const onlinestreamServerAtom = storedAtom<string | undefined>("tov-onlinestream-server", undefined)
/** As the source labels it, such as "1080p". */
export const onlinestreamQualityAtom = storedAtom<string | undefined>("tov-onlinestream-quality", undefined)

// Choices for each anime, by its media id.
export const onlinestreamDubbedPreferenceByMediaAtom = storedAtom<Record<string, boolean>>(
    "tov-onlinestream-dubbed-preference-by-media",
    {},
)
export const onlinestreamAudioTrackPreferenceByMediaAtom = storedAtom<Record<string, OnlinestreamAudioTrackPreference>>(
    "tov-onlinestream-audio-track-preference-by-media",
    {},
)
export const onlinestreamSubtitlePreferenceByMediaAtom = storedAtom<Record<string, OnlinestreamSubtitlePreference>>(
    "tov-onlinestream-subtitle-preference-by-media",
    {},
)

export const onlinestreamEpisodeViewModeAtom = storedAtom<"list" | "grid">("tov-onlinestream-episode-view-mode", "list")
export const onlinestreamEpisodeNumberAtom = atom<number | null>(null)
