import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderItem, AutoDownloaderProfile, AutoDownloaderRule } from "@/core/records/auto-downloader"
import type { Extension } from "@/core/records/extension"
import { place } from "@/ui/layout/place"

// Parts of the auto downloader's page. A tab without a loader is not offered.

export const AutoDownloaderRuleItem = place<{
    rule: AutoDownloaderRule
    userMedia?: AnimeMedia[]
    profiles: AutoDownloaderProfile[]
    extensions: Extension[]
}>()
export const AutoDownloaderProfileList = place(() =>
    import("./profiles/auto-downloader-profile-list").then((module) => module.AutoDownloaderProfileList),
)
export const AutoDownloaderQueue = place<{ items?: AutoDownloaderItem[]; isLoading: boolean }>(() =>
    import("./queue/auto-downloader-queue").then((module) => module.AutoDownloaderQueue),
)
export const AutoDownloaderSettingsForm = place(() =>
    import("./settings/auto-downloader-settings-form").then((module) => module.AutoDownloaderSettingsForm),
)
