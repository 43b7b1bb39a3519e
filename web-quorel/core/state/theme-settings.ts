/*
 * Turns the theme settings in the server's status into a complete, validated record for
 * components. The status atom feeds `storedThemeSettingsAtom`, `readThemeSettings` replaces
 * unusable values with defaults, and `themeSettingsAtom` fixes two settings and keeps the same
 * object while the contents are equal. `useThemeSettings` subscribes to that last atom, so all its
 * callers in a store share one object, which they must not modify.
 */
import { atom, useAtomValue } from "jotai"
import type { StoredThemeSettings } from "../records/server-status"
import { THEME_SETTINGS_DEFAULTS, type ThemeSettings } from "../records/theme-settings"
import { serverStatusAtom } from "./server-status"
import { stableAtom } from "./stable-atom"

/**
 * Adds a member that is computed on each read and isn't among the stored theme settings.
 */
export interface EffectiveThemeSettings extends ThemeSettings {
    hasCustomBackgroundColor: boolean
}

export const MediaPageBannerSizeKind = { Default: "default", Small: "small" } as const

export const MediaPageBannerInfoBoxSizeKind = { Fluid: "fluid", Boxed: "boxed" } as const

export const MEDIA_PAGE_BANNER_TYPE_OPTIONS = [
    {
        value: "default",
        label: "Default",
        description: "Always show a banner image. If not available, the cover image will be used instead.",
    },
    {
        value: "blur-when-unavailable",
        label: "Blur when unavailable",
        description: "Show the banner image if available. If not available, the cover image will be used and blurred.",
    },
    {
        value: "dim-when-unavailable",
        label: "Dim if unavailable",
        description: "Show the banner image if available. If not available, the banner will be dimmed.",
    },
    {
        value: "hide-when-unavailable",
        label: "Hide if unavailable",
        description: "Show the banner image if available. If not available, the banner will be hidden.",
    },
    {
        value: "dim",
        label: "Dim",
        description: "Always dim the banner image.",
    },
    {
        value: "blur",
        label: "Blur",
        description: "Always blur the banner image.",
    },
    {
        value: "hide",
        label: "Hide",
        description: "Always hide the banner image.",
    },
]

export const MEDIA_PAGE_BANNER_SIZE_OPTIONS = [
    {
        value: "default",
        label: "Large",
        description: "Fill a large portion of the screen.",
    },
    {
        value: "small",
        label: "Smaller",
        description: "Use a smaller banner size, displaying more of the image.",
    },
]

/** Sidebar items that can no longer be unpinned. Older records may still list them as unpinned. */
const ALWAYS_PINNED_MENU_ITEMS = ["anilist", "covena", "library"]

/**
 * Narrows the status to one member. If the status changes but this object stays the same, Jotai
 * doesn't recompute the atoms that depend on it.
 */
const storedThemeSettingsAtom = atom((get) => get(serverStatusAtom)?.themeSettings)

/**
 * The fixed members must come after the spread, or the stored values would win. `stableAtom` is
 * needed because this function builds a new object on every run.
 */
const themeSettingsAtom = stableAtom((get) => ({
    ...readThemeSettings(get(storedThemeSettingsAtom)),
    // This client ignores the stored values of these two settings, but leaves them unchanged in the server's record.
    mediaPageBannerInfoBoxSize: MediaPageBannerInfoBoxSizeKind.Fluid,
    showEpisodeCardAnimeInfo: true,
}))

/** Returns the theme settings in effect, including defaults. */
export function useThemeSettings(): EffectiveThemeSettings {
    return useAtomValue(themeSettingsAtom)
}

/** Returns the stored settings, with defaults in place of missing values and values of the wrong type. */
export function readThemeSettings(record: StoredThemeSettings | null | undefined): EffectiveThemeSettings {
    const stored = record ?? {}
    // Goes through the defaults, not the stored record, so every known setting is present and
    // unknown members such as `updatedAt` are left out.
    const settings = Object.fromEntries(
        Object.entries(THEME_SETTINGS_DEFAULTS).map(([key, initial]) => [
            key,
            isUsable(stored[key], initial) ? stored[key] : initial,
        ]),
    ) as ThemeSettings
    // The stored list ["anilist", "schedule", "covena"] becomes ["schedule"]. The background flag
    // looks at the stored colour, because `settings` already contains the default and no longer
    // shows whether one was set. A stored colour equal to the default doesn't count as custom.
    return {
        ...settings,
        unpinnedMenuItems: settings.unpinnedMenuItems.filter((item) => !ALWAYS_PINNED_MENU_ITEMS.includes(item)),
        hasCustomBackgroundColor:
            !!stored.backgroundColor && stored.backgroundColor !== THEME_SETTINGS_DEFAULTS.backgroundColor,
    }
}

function isUsable(value: unknown, initial: unknown): boolean {
    // Arrays need their own check, since `typeof` gives "object" for them as well as for null. The
    // elements aren't checked.
    if (Array.isArray(initial)) return Array.isArray(value)
    // NaN has the type "number" and would pass the comparison of types, so it is excluded
    // separately.
    if (typeof value !== typeof initial || Number.isNaN(value)) return false
    // An empty string is only valid if it's also the default.
    return value !== "" || initial === ""
}
