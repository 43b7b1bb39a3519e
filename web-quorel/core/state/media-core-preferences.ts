import { atom, type SetStateAction } from "jotai"
import { atomWithStorage } from "jotai/utils"
import { createCheckedStorage } from "./checked-storage"
import { readStoredText, storeText } from "./local-storage"
import { isRecord, overlayDefaults } from "./stored-values"

/** Playback preferences of this device, shared by VideoCore and MpvCore. */
export interface MediaCorePreferences {
    version: number
    autoPlay: boolean
    autoNext: boolean
    /** From 0 to 1. */
    volume: number
    /** Additional volume factor. 1 means no boost. */
    volumeBoost: number
    muted: boolean
    playbackRate: number
    /** Whether openings, endings and chapters that match `skipPatterns` are skipped automatically. */
    autoSkip: boolean
    /** Comma-separated regular expressions. Chapters with a matching title can be skipped like openings and endings. */
    skipPatterns: string
    showStats: boolean
    chapterMarkers: boolean
    timestampMode: "elapsed" | "remaining"
}

export const MEDIA_CORE_PREFERENCES_DEFAULTS: MediaCorePreferences = {
    version: 2,
    autoPlay: true,
    autoNext: true,
    volume: 1,
    volumeBoost: 1,
    muted: false,
    playbackRate: 1,
    autoSkip: false,
    skipPatterns: "",
    showStats: false,
    chapterMarkers: true,
    timestampMode: "elapsed",
}

/**
 * Local storage keys that each player used before they shared their preferences. The first key with a value is used.
 */
const LEGACY_KEYS = {
    autoPlay: ["tov-video-core-auto-play", "tov-mpv-core-auto-play"],
    autoNext: ["tov-video-core-auto-next", "tov-mpv-core-auto-next"],
    volume: ["tov-video-core-volume", "tov-mpv-core-volume"],
    muted: ["tov-video-core-muted", "tov-mpv-core-muted"],
    playbackRate: ["tov-video-core-playback-rate", "tov-mpv-core-playback-rate"],
    autoSkip: ["tov-video-core-auto-skip-op-ed", "tov-mpv-core-auto-skip"],
    showStats: ["tov-video-core-show-stats-for-nerds", "tov-mpv-core-show-stats"],
    chapterMarkers: ["tov-video-core-chapter-markers", "tov-mpv-core-chapter-markers"],
    timestampMode: ["tov-video-core-timestamp-type"],
} satisfies Partial<Record<keyof MediaCorePreferences, string[]>>

const storage = createCheckedStorage(
    MEDIA_CORE_PREFERENCES_DEFAULTS,
    (stored) => normalizePreferences(stored) ?? MEDIA_CORE_PREFERENCES_DEFAULTS,
)

export const mediaCorePreferencesAtom = atomWithStorage(
    "tov-media-core-preferences",
    MEDIA_CORE_PREFERENCES_DEFAULTS,
    { ...storage, getItem: readPreferences },
    { getOnInit: true },
)

/**
 * Creates an atom for one preference. The atoms of both players change the same record, so they always have the same
 * value.
 */
export function mediaCorePreferenceAtom<Name extends keyof MediaCorePreferences>(name: Name) {
    return atom(
        (get) => get(mediaCorePreferencesAtom)[name],
        (_get, set, update: SetStateAction<MediaCorePreferences[Name]>) =>
            set(mediaCorePreferencesAtom, (preferences) => ({
                ...preferences,
                [name]: nextValue(preferences[name], update),
            })),
    )
}

function nextValue<Value>(current: Value, update: SetStateAction<Value>): Value {
    return typeof update === "function" ? (update as (current: Value) => Value)(current) : update
}

function readPreferences(key: string): MediaCorePreferences {
    const stored = readStoredRecord(key)
    const preferences = normalizePreferences(stored)
    if (preferences && stored?.version === preferences.version && typeof stored.skipPatterns === "string") {
        return preferences
    }
    return storeMigrated(key, preferences ?? readLegacyPreferences())
}

function readStoredRecord(key: string): Record<string, unknown> | undefined {
    try {
        const stored: unknown = JSON.parse(readStoredText(key) ?? "null")
        return isRecord(stored) ? stored : undefined
    } catch (error) {
        console.error(`Failed to parse ${key}`, error)
    }
}

/** Returns undefined if `stored` isn't a record or has an unsupported version. */
function normalizePreferences(stored: unknown): MediaCorePreferences | undefined {
    if (!isRecord(stored) || (stored.version !== 1 && stored.version !== 2)) return undefined
    return {
        ...overlayDefaults(MEDIA_CORE_PREFERENCES_DEFAULTS, stored),
        version: MEDIA_CORE_PREFERENCES_DEFAULTS.version,
    }
}

function readLegacyPreferences(): MediaCorePreferences {
    const values = Object.entries(LEGACY_KEYS).map(([name, keys]) => [name, readFirst(keys)])
    return overlayDefaults(MEDIA_CORE_PREFERENCES_DEFAULTS, Object.fromEntries(values))
}

function readFirst(keys: string[]): unknown {
    try {
        const text = keys.map((key) => readStoredText(key)).find((stored) => stored !== null)
        return JSON.parse(text ?? "null")
    } catch (error) {
        console.error(`Failed to migrate legacy keys ${keys.join(" / ")}`, error)
    }
}

function storeMigrated(key: string, preferences: MediaCorePreferences): MediaCorePreferences {
    storeText(key, JSON.stringify(preferences), `Failed to write migrated ${key}`)
    return preferences
}
