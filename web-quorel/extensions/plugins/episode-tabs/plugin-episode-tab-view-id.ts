import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"

const PREFIX = "episodeTab:"

/** Returns the id of the anime page's view that shows this extension's episodes. */
export function pluginEpisodeTabViewId(extensionId: string): AnimeEntryPageView {
    return `${PREFIX}${extensionId}`
}

/** Returns the extension id from a view id, or an empty string if the view doesn't belong to a plugin. */
export function pluginEpisodeTabExtensionId(viewId: string): string {
    return viewId.startsWith(PREFIX) ? viewId.slice(PREFIX.length) : ""
}
