import { z } from "zod"
import type { AutoDownloaderSettings } from "@/core/records/server-settings"

/** Minimum time between two automatic checks for new episodes, in minutes. */
export const SHORTEST_INTERVAL = 15

export const autoDownloaderSettingsSchema = z.object({
    /** An array with the selected provider's ID, or an empty array. */
    provider: z.array(z.string()),
    interval: z.number("Must be a number of minutes").transform(Math.round),
    enabled: z.boolean(),
    downloadAutomatically: z.boolean(),
    enableEnhancedQueries: z.boolean(),
    enableSeasonCheck: z.boolean(),
    useDebrid: z.boolean(),
})

export type AutoDownloaderSettingsValues = z.output<typeof autoDownloaderSettingsSchema>

export function toSettingsForm(settings: AutoDownloaderSettings): AutoDownloaderSettingsValues {
    return {
        provider: settings.provider ? [settings.provider] : [],
        interval: settings.interval || SHORTEST_INTERVAL,
        enabled: settings.enabled ?? false,
        downloadAutomatically: settings.downloadAutomatically ?? false,
        enableEnhancedQueries: settings.enableEnhancedQueries ?? false,
        enableSeasonCheck: settings.enableSeasonCheck ?? false,
        useDebrid: settings.useDebrid ?? false,
    }
}

export function toSettings({ provider: [provider = ""], ...values }: AutoDownloaderSettingsValues) {
    return { ...values, provider }
}
