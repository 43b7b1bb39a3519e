/*
 * Reads the tab atoms for the page and sends a chosen episode to the plugin whose tab is open. The
 * selected tab is worked out from the current view on each render and not stored, so it is gone as
 * soon as its tab or view is.
 */
import { useAtomValue } from "jotai"
import { useCallback } from "react"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"
import { usePluginAnimeEntryEpisodeTabSelectEpisodeEvent } from "../events/episode-tab-events"
import {
    pluginEpisodeTabCollectionsAtom,
    pluginEpisodeTabRenderedIdsAtom,
    pluginEpisodeTabsAtom,
} from "./plugin-episode-tab-state"

/** Returns the plugins' tabs for the anime page, and the selected tab with its episodes. */
export function usePluginEpisodeTabs({ mediaId, currentView }: { mediaId: number; currentView: AnimeEntryPageView }) {
    const tabs = useAtomValue(pluginEpisodeTabsAtom)
    const collections = useAtomValue(pluginEpisodeTabCollectionsAtom)
    const renderedExtensionIds = useAtomValue(pluginEpisodeTabRenderedIdsAtom)
    const { sendAnimeEntryEpisodeTabSelectEpisodeEvent } = usePluginAnimeEntryEpisodeTabSelectEpisodeEvent()
    const selectedTab = tabs.find(({ viewId }) => viewId === currentView)
    // A string as the callback's dependency keeps selectEpisode the same when the plugin sends its
    // tabs again as new objects.
    const selectedExtensionId = selectedTab?.extensionId

    /** Notifies the plugin, which decides what happens with the episode. */
    const selectEpisode = useCallback(
        (episode: AnimeEntryEpisode) => {
            if (!selectedExtensionId || !mediaId) return
            // The episode number can be missing from neither side of the message by accident: it
            // is copied as it is, while a missing aniDBEpisode is sent as an empty string.
            const { episodeNumber, aniDBEpisode } = episode
            sendAnimeEntryEpisodeTabSelectEpisodeEvent(
                { mediaId, episodeNumber, aniDbEpisode: aniDBEpisode ?? "", episode },
                selectedExtensionId,
            )
        },
        [sendAnimeEntryEpisodeTabSelectEpisodeEvent, selectedExtensionId, mediaId],
    )

    // The collection is undefined without a selected tab and also while its episodes are still to
    // come; selectedTab tells the two cases apart.
    return {
        tabs,
        selectedTab,
        selectedEpisodeCollection: selectedTab && collections[selectedTab.viewId],
        renderedExtensionIds,
        selectEpisode,
    }
}
