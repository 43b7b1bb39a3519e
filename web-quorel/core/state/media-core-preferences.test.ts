/*
 * Checks how the shared player preferences are read from local storage, migrated, written back and
 * updated. open fills the storage and mounts the atom in a new store, and readStored shows what
 * was saved afterwards. The storage and the imported atoms outlive each store, so only clearing
 * the storage separates the tests.
 */
import { createStore } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { MEDIA_CORE_PREFERENCES_DEFAULTS as defaults, mediaCorePreferencesAtom } from "./media-core-preferences"
import { mpvCoreMutedAtom, mpvCoreVolumeAtom } from "./mpv-core-settings"
import { videoCoreMutedAtom, videoCoreVolumeAtom } from "./video-core-settings"

const KEY = "tov-media-core-preferences"

// Opening a store can write migrated preferences, which the next test would otherwise read instead
// of its legacy keys.
beforeEach(() => localStorage.clear())

/** Simulates opening the client with `stored` in local storage. */
function open(stored: Record<string, string> = {}) {
    for (const [key, text] of Object.entries(stored)) localStorage.setItem(key, text)
    const store = createStore()
    // Mounting makes the atom read local storage again and listen for storage events. Without it,
    // the store would keep the value read when the module was imported.
    store.sub(mediaCorePreferencesAtom, () => {})
    return store
}

function readStored() {
    return JSON.parse(localStorage.getItem(KEY) ?? "null")
}

// Each case gives the stored texts and the expected result. In the last one, volume is 0.4 because
// the video key comes first, while autoNext falls through to the mpv key.
test.each<[string, Record<string, string>, object]>([
    ["empty storage", {}, defaults],
    ["version 1", { [KEY]: '{"version":1,"volume":0.3}' }, { ...defaults, volume: 0.3 }],
    [
        "values of the wrong type and unknown members",
        { [KEY]: '{"version":1,"muted":"yes","volumeBoost":null,"future":1}' },
        { ...defaults, future: 1 },
    ],
    [
        "an unknown version and legacy keys",
        { [KEY]: '{"version":3,"volume":0.3}', "tov-mpv-core-volume": "0.7" },
        { ...defaults, volume: 0.7 },
    ],
    [
        "legacy keys of both players",
        { "tov-video-core-volume": "0.4", "tov-mpv-core-volume": "0.7", "tov-mpv-core-auto-next": "false" },
        { ...defaults, volume: 0.4, autoNext: false },
    ],
])("reads %s and stores complete, valid preferences", (_case, stored, preferences) => {
    expect(open(stored).get(mediaCorePreferencesAtom)).toEqual(preferences)
    // Reading alone must have saved the result, with the version raised to 2.
    expect(readStored()).toEqual(preferences)
})

test("an unreadable legacy key only resets its own preference", () => {
    const log = vi.spyOn(console, "error").mockReturnValue()
    const store = open({ [KEY]: "{broken", "tov-video-core-volume": "{", "tov-video-core-muted": "true" })
    expect(store.get(mediaCorePreferencesAtom)).toEqual({ ...defaults, muted: true })
    expect(log.mock.calls.map(([message]) => message)).toEqual([
        "Failed to parse tov-media-core-preferences",
        "Failed to migrate legacy keys tov-video-core-volume / tov-mpv-core-volume",
    ])
    log.mockRestore()
})

test("both players share the same preferences", () => {
    const store = open()
    store.set(videoCoreMutedAtom, true)
    // The updater gets the current volume, so the default 1 becomes 0.5.
    store.set(mpvCoreVolumeAtom, (volume) => volume / 2)
    expect(store.get(mpvCoreMutedAtom)).toBe(true)
    expect(store.get(videoCoreVolumeAtom)).toBe(0.5)
    expect(readStored()).toEqual({ ...defaults, muted: true, volume: 0.5 })
})

// An unsupported version, broken JSON or a removed key gives the default volume 1, not the
// previous 0.6.
test.each([
    ['{"version":2,"volume":0.2}', 0.2],
    ['{"version":9,"volume":0.2}', 1],
    ["{broken", 1],
    [null, 1],
])("reads and validates preferences that another page stores: %s", (newValue, volume) => {
    const store = open({ [KEY]: JSON.stringify({ ...defaults, volume: 0.6 }) })
    expect(store.get(videoCoreVolumeAtom)).toBe(0.6)
    // Browsers send storage events only to other pages, so the test dispatches one itself.
    window.dispatchEvent(new StorageEvent("storage", { key: KEY, newValue, storageArea: localStorage }))
    expect(store.get(videoCoreVolumeAtom)).toBe(volume)
})
