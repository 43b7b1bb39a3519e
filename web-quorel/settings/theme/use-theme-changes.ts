import { buildThemeUpdate, useUpdateTheme } from "@/core/api/theme"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"

/** This client always uses values of its own for them. The record keeps what it has. */
const OVERRULED = ["mediaPageBannerInfoBoxSize", "showEpisodeCardAnimeInfo"] satisfies (keyof ThemeSettings)[]

/** Saves the whole theme record with some of it changed. */
export function useThemeChanges() {
    const theme = useThemeSettings()
    const stored = useServerStatus()?.themeSettings
    const { mutateAsync, isPending } = useUpdateTheme()

    function saveTheme(changes: Partial<ThemeSettings>): Promise<unknown> {
        const kept = Object.fromEntries(OVERRULED.map((name) => [name, stored?.[name] ?? theme[name]]))
        return mutateAsync(buildThemeUpdate(stored, { ...theme, ...changes, ...kept }))
    }
    return { saveTheme, isSaving: isPending }
}
