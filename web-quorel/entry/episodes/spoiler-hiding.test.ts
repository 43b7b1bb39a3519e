import { act, renderHook } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { THEME_SETTINGS_DEFAULTS } from "@/core/records/theme-settings"
import { appStore } from "@/core/state/app-store"
import {
    type EpisodeSpoilerOptions,
    hidesAnimeSpoilers,
    hidesNextEpisodeSpoilers,
    unhiddenSpoilerMediaAtom,
    useEpisodeSpoilerState,
    useSetSpoilersForMedia,
} from "./spoiler-hiding"

const STORAGE_KEY = "tov-anime-spoilers-unhidden-media"

afterEach(() => {
    appStore.set(unhiddenSpoilerMediaAtom, {})
    localStorage.clear()
})

const THEME = { ...THEME_SETTINGS_DEFAULTS, hideAnimeSpoilers: true }

function spoilerState(options: EpisodeSpoilerOptions, settings: Partial<typeof THEME> = {}) {
    return renderHook(() => useEpisodeSpoilerState({ ...THEME, ...settings }, options)).result.current
}

test.each([
    { progress: 3, skipsNext: false, shown: [0, 1, 3], hidden: [4, 12] },
    { progress: 3, skipsNext: true, shown: [1, 4], hidden: [5] },
    { progress: undefined, skipsNext: false, shown: [0, undefined], hidden: [1] },
    { progress: undefined, skipsNext: true, shown: [1], hidden: [2] },
])(
    "with a progress of $progress, hides spoilers of later episodes, but allows those of the next one: $skipsNext",
    ({ progress, skipsNext, shown, hidden }) => {
        const isSpoiler = (episodeNumber: number | undefined) =>
            spoilerState(
                { mediaId: 21, episodeNumber, watchedProgress: progress },
                { hideAnimeSpoilerSkipNextEpisode: skipsNext },
            ).isSpoiler
        expect(shown.filter(isSpoiler)).toEqual([])
        expect(hidden.filter(isSpoiler)).toEqual(hidden)
    },
)

test("`spoilerActive` overrides the automatic decision, and the user's choice for an anime overrides both", () => {
    const { result } = renderHook(() => useSetSpoilersForMedia())
    expect(spoilerState({ mediaId: 21, spoilerActive: true }, { hideAnimeSpoilers: false }).isSpoiler).toBe(true)
    expect(spoilerState({ mediaId: 21, episodeNumber: 9, spoilerActive: false }).isSpoiler).toBe(false)
    act(() => result.current.setSpoilersForMedia(21, false))
    expect(spoilerState({ mediaId: 21, episodeNumber: 9, spoilerActive: true }).isSpoiler).toBe(false)
    expect(spoilerState({ mediaId: 34, episodeNumber: 9 }).isSpoiler).toBe(true)
})

test.each([
    {
        settings: {},
        spoilerMode: "blur" as const,
        hidden: ["isSpoiler", "blurImage", "blurTitle", "blurDescription", "hideFileName"],
    },
    {
        settings: {},
        spoilerMode: "replace" as const,
        hidden: ["isSpoiler", "replaceImage", "replaceTitle", "blurDescription", "hideFileName"],
    },
    {
        settings: { hideAnimeSpoilerThumbnails: false, hideAnimeSpoilerDescriptions: false },
        spoilerMode: "replace" as const,
        hidden: ["isSpoiler", "replaceTitle", "hideFileName"],
    },
    {
        settings: { hideAnimeSpoilerTitles: false },
        spoilerMode: "blur" as const,
        hidden: ["isSpoiler", "blurImage", "blurDescription"],
    },
])("in $spoilerMode mode with $settings, hides only the selected parts", ({ settings, spoilerMode, hidden }) => {
    const state = spoilerState({ mediaId: 21, episodeNumber: 1, spoilerMode }, settings)
    expect(Object.keys(state).filter((name) => state[name as keyof typeof state])).toEqual(hidden)
})

test("stores the IDs of media whose spoilers are shown, and ignores repeated choices and invalid IDs", () => {
    const { setSpoilersForMedia } = renderHook(() => useSetSpoilersForMedia()).result.current
    setSpoilersForMedia(21, false)
    setSpoilersForMedia(154, false)
    expect(JSON.parse(localStorage.getItem(STORAGE_KEY) ?? "")).toEqual({ "21": true, "154": true })

    const stored = appStore.get(unhiddenSpoilerMediaAtom)
    setSpoilersForMedia(21, false)
    setSpoilersForMedia(34, true)
    for (const noMedia of [0, -1, Number.NaN, undefined]) setSpoilersForMedia(noMedia, false)
    expect(appStore.get(unhiddenSpoilerMediaAtom)).toBe(stored)

    setSpoilersForMedia(21, true)
    expect(JSON.parse(localStorage.getItem(STORAGE_KEY) ?? "")).toEqual({ "154": true })
})

test.each([
    { settings: { hideAnimeSpoilers: false }, missing: false, next: false },
    { settings: {}, missing: true, next: true },
    { settings: { hideAnimeSpoilerSkipNextEpisode: true }, missing: true, next: false },
])(
    "with $settings, hides spoilers of missing episodes: $missing, and of the next episode: $next",
    ({ settings, missing, next }) => {
        const theme = { ...THEME, ...settings }
        expect([hidesAnimeSpoilers(theme), hidesNextEpisodeSpoilers(theme)]).toEqual([missing, next])
    },
)
