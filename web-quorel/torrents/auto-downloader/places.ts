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
export const AutoDownloaderProfileList = place()
export const AutoDownloaderQueue = place<{ items?: AutoDownloaderItem[]; isLoading: boolean }>()
export const AutoDownloaderSettingsForm = place()
