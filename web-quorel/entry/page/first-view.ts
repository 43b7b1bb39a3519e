import type { AnimeEntry } from "@/core/records/anime-entry"
import {
    pluginEpisodeTabExtensionId,
    pluginEpisodeTabViewId,
} from "@/extensions/plugins/episode-tabs/plugin-episode-tab-view-id"
import { getRemainingEpisodeCount } from "@/library/collection/media-counts"
import type { AnimeEntryPageView } from "./entry-page-view"

/** Streaming views in order of preference. */
const STREAMING_VIEWS: AnimeEntryPageView[] = ["debridstream", "torrentstream", "onlinestream"]

export interface EntryPageViews {
    /** The built-in views to choose from. */
    enabled: AnimeEntryPageView[]
    /** IDs of the extensions that may provide a tab. Undefined until they are known. */
    extensionIds: string[] | undefined
}

/** Returns the number of the next episode to watch if it has aired but isn't in the library. */
export function findMissingNextEpisode({ media, listData, nextEpisode }: AnimeEntry): number | undefined {
    const progress = listData?.progress ?? 0
    const hasAired = (getRemainingEpisodeCount(media, progress) ?? 0) > 0
    return hasAired && !nextEpisode ? progress + 1 : undefined
}

export function getDefaultEntryPageView(entry: AnimeEntry, enabled: AnimeEntryPageView[]): AnimeEntryPageView {
    if (entry.libraryData && enabled.includes("library")) return "library"
    return STREAMING_VIEWS.find((view) => enabled.includes(view)) ?? "library"
}

/**
 * Returns the view that an anime's page opens with: the first available view in `wanted`, otherwise the default view.
 * Undefined while the choice depends on extensions that aren't known yet.
 */
export function chooseInitialView(
    entry: AnimeEntry,
    { enabled, extensionIds }: EntryPageViews,
    wanted: (string | null | undefined)[],
): AnimeEntryPageView | undefined {
    if (entry.media?.status === "NOT_YET_RELEASED") return "library"
    for (const source of wanted) {
        const extensionId = getViewSourceExtensionId(source)
        if (extensionId && !extensionIds) return undefined
        if (extensionId && extensionIds?.includes(extensionId)) return pluginEpisodeTabViewId(extensionId)
        const view = enabled.find((id) => id === source)
        if (view) return view
    }
    return getDefaultEntryPageView(entry, enabled)
}

/** Returns the extension ID from a value such as "ext:ID" or the ID of a plugin's view. Returns "" for other values. */
function getViewSourceExtensionId(source: string | null | undefined): string {
    if (!source) return ""
    return source.startsWith("ext:") ? source.slice("ext:".length) : pluginEpisodeTabExtensionId(source)
}
