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

/** What the page of an anime shows of the plugins' tabs. */
export function usePluginEpisodeTabs({ mediaId, currentView }: { mediaId: number; currentView: AnimeEntryPageView }) {
    const tabs = useAtomValue(pluginEpisodeTabsAtom)
    const collections = useAtomValue(pluginEpisodeTabCollectionsAtom)
    const renderedExtensionIds = useAtomValue(pluginEpisodeTabRenderedIdsAtom)
    const { sendAnimeEntryEpisodeTabSelectEpisodeEvent } = usePluginAnimeEntryEpisodeTabSelectEpisodeEvent()
    const selectedTab = tabs.find(({ viewId }) => viewId === currentView)
    const selectedExtensionId = selectedTab?.extensionId

    /** What becomes of the episode is the plugin's choice. */
    const selectEpisode = useCallback(
        (episode: AnimeEntryEpisode) => {
            if (!selectedExtensionId || !mediaId) return
            const { episodeNumber, aniDBEpisode } = episode
            sendAnimeEntryEpisodeTabSelectEpisodeEvent(
                { mediaId, episodeNumber, aniDbEpisode: aniDBEpisode ?? "", episode },
                selectedExtensionId,
            )
        },
        [sendAnimeEntryEpisodeTabSelectEpisodeEvent, selectedExtensionId, mediaId],
    )

    return {
        tabs,
        selectedTab,
        selectedEpisodeCollection: selectedTab && collections[selectedTab.viewId],
        renderedExtensionIds,
        selectEpisode,
    }
}
