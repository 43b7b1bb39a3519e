import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"

const PREFIX = "episodeTab:"

/** The view of an anime's page that shows the tabs of this extension. */
export function pluginEpisodeTabViewId(extensionId: string): AnimeEntryPageView {
    return `${PREFIX}${extensionId}`
}

/** Empty when the view is none of a plugin. */
export function pluginEpisodeTabExtensionId(viewId: string): string {
    return viewId.startsWith(PREFIX) ? viewId.slice(PREFIX.length) : ""
}
