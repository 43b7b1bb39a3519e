import type { AnimeEntry } from "@/core/records/anime-entry"
import {
    pluginEpisodeTabExtensionId,
    pluginEpisodeTabViewId,
} from "@/extensions/plugins/episode-tabs/plugin-episode-tab-view-id"
import { getRemainingEpisodeCount } from "@/library/collection/media-counts"
import type { AnimeEntryPageView } from "./entry-page-view"

/** Where an anime without files is watched, the best first. */
const STREAMING_VIEWS: AnimeEntryPageView[] = ["debridstream", "torrentstream", "onlinestream"]

export interface EntryPageViews {
    /** The built-in views that the server's settings allow. */
    enabled: AnimeEntryPageView[]
    /** The extensions that may bring a tab; absent until they are known. */
    extensionIds: string[] | undefined
}

/** The number of the episode that the user watches next, if it has aired and the library lacks it. */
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
 * The view that an anime's page opens with: the first of the wanted ones that there is, such as the address's and the
 * settings', else the default. Absent while it depends on extensions that aren't known yet.
 */
export function chooseFirstView(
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

/** The extension that an address or a setting names: "ext:" or the view's own prefix, then the id. */
function getViewSourceExtensionId(source: string | null | undefined): string {
    if (!source) return ""
    return source.startsWith("ext:") ? source.slice("ext:".length) : pluginEpisodeTabExtensionId(source)
}
