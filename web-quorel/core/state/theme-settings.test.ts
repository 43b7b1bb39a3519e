/*
 * Tests the path from the server's status to the settings that components receive. `receive` puts
 * a status into the shared store, and the hook then returns the stored values after validation,
 * with defaults in the gaps. The last test checks object identity and render counts, on which
 * components depend to avoid needless renders.
 */
import { act, renderHook } from "@testing-library/react"
import { beforeEach, expect, test } from "vitest"
import type { StoredThemeSettings } from "../records/server-status"
import { THEME_SETTINGS_DEFAULTS } from "../records/theme-settings"
import { appStore } from "./app-store"
import { serverStatusAtom } from "./server-status"
import { useThemeSettings } from "./theme-settings"

/**
 * The hooks are rendered without a Jotai `Provider`, so they see this status only because
 * `appStore` is the store that Jotai uses by default. `act` makes React apply the resulting
 * renders before the assertions run.
 */
function receive(themeSettings?: StoredThemeSettings | null): void {
    act(() => appStore.set(serverStatusAtom, { themeSettings }))
}

// The store outlives each test, so the settings of the previous one must be cleared.
beforeEach(() => receive())

test("uses the defaults if no settings are stored", () => {
    const { result } = renderHook(useThemeSettings)
    expect(result.current).toEqual({
        ...THEME_SETTINGS_DEFAULTS,
        showEpisodeCardAnimeInfo: true,
        hasCustomBackgroundColor: false,
    })
})

// Each row pairs a stored record with the members it should lead to. Wrong types, such as "80" for
// an opacity, give the default of 100, while a valid 0 is kept although it is falsy. The last two
// rows show settings whose stored value is ignored.
test.each<[StoredThemeSettings, object]>([
    [{ backgroundColor: "" }, { backgroundColor: "#070707", hasCustomBackgroundColor: false }],
    [{ backgroundColor: "#070707" }, { backgroundColor: "#070707", hasCustomBackgroundColor: false }],
    [{ backgroundColor: "#101010" }, { backgroundColor: "#101010", hasCustomBackgroundColor: true }],
    [{ backgroundColor: 7 }, { backgroundColor: "#070707", hasCustomBackgroundColor: true }],
    [{ customCSS: "" }, { customCSS: "" }],
    [{ libraryScreenCustomBannerPosition: "" }, { libraryScreenCustomBannerPosition: "50% 50%" }],
    [{ libraryScreenCustomBannerOpacity: Number.NaN }, { libraryScreenCustomBannerOpacity: 100 }],
    [{ libraryScreenCustomBannerOpacity: "80" }, { libraryScreenCustomBannerOpacity: 100 }],
    [{ libraryScreenCustomBannerOpacity: null }, { libraryScreenCustomBannerOpacity: 100 }],
    [{ libraryScreenCustomBannerOpacity: 0 }, { libraryScreenCustomBannerOpacity: 0 }],
    [{ showMangaUnreadCount: "false" }, { showMangaUnreadCount: true }],
    [{ showMangaUnreadCount: false }, { showMangaUnreadCount: false }],
    [{ unpinnedMenuItems: "schedule" }, { unpinnedMenuItems: [] }],
    [{ unpinnedMenuItems: ["anilist", "schedule", "covena"] }, { unpinnedMenuItems: ["schedule"] }],
    [{ mediaPageBannerInfoBoxSize: "boxed" }, { mediaPageBannerInfoBoxSize: "fluid" }],
    [{ showEpisodeCardAnimeInfo: false }, { showEpisodeCardAnimeInfo: true }],
])("the stored settings %j result in %j", (stored, effective) => {
    receive(stored)
    // `toMatchObject` compares only the members listed in the row, so the defaults of the other
    // settings don't need repeating.
    expect(renderHook(useThemeSettings).result.current).toMatchObject(effective)
})

test("keeps the same object and doesn't re-render if the server sends equal settings", () => {
    receive({ accentColor: "#ff0000", unpinnedMenuItems: ["schedule"] })
    let renders = 0
    const first = renderHook(() => {
        renders++
        return useThemeSettings()
    })
    const second = renderHook(useThemeSettings)
    const settings = first.result.current
    // Counted after both hooks have mounted, so that only renders caused by later messages can
    // change the number.
    const rendersAtRest = renders

    // The record and its array are new objects with equal contents. `updatedAt` isn't a theme
    // setting and is dropped before the comparison.
    receive({ accentColor: "#ff0000", unpinnedMenuItems: ["schedule"], updatedAt: "2026-01-01" })
    expect(first.result.current).toBe(settings)
    expect(second.result.current).toBe(settings)
    expect(renders).toBe(rendersAtRest)

    // Makes sure that a real change still gets through, and that both hooks again share one
    // object.
    receive({ accentColor: "#00ff00", unpinnedMenuItems: ["schedule"] })
    expect(first.result.current.accentColor).toBe("#00ff00")
    expect(second.result.current).toBe(first.result.current)
})
