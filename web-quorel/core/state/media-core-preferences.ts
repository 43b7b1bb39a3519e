import { atom, type SetStateAction } from "jotai"
import { atomWithStorage } from "jotai/utils"
import { createCheckedStorage } from "./checked-storage"
import { readStoredText, storeText } from "./local-storage"
import { isRecord, overlayDefaults } from "./stored-values"

/** How this device plays, whichever player does it. */
export interface MediaCorePreferences {
    version: number
    autoPlay: boolean
    autoNext: boolean
    /** 0 to 1. */
    volume: number
    /** A factor on top of the volume; 1 boosts nothing. */
    volumeBoost: number
    muted: boolean
    playbackRate: number
    /** Openings and endings are skipped. */
    autoSkip: boolean
    /** Further chapters to skip: regular expressions, separated by commas. */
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

/** Where each player kept its own preferences before they shared them. The first key that holds something counts. */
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

/** An atom over one preference. Both players' atoms change the one record, so each sees what the other sets. */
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

/** Nothing when the record is none, or of a version that this one can't read. */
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
