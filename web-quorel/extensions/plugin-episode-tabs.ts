import { atom, useAtomValue } from "jotai"
import { useCallback } from "react"
import type { AnimeEntryEpisode, AnimeEpisodeCollection } from "@/core/records/anime-entry"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"

/** A tab that a plugin adds to the page of an anime. */
export interface PluginEpisodeTab {
    name?: string | null
    /** The address of a picture, or SVG markup. */
    icon?: string | null
    extensionId: string
    viewId: AnimeEntryPageView
}

export const pluginEpisodeTabsAtom = atom<PluginEpisodeTab[]>([])

/** What the plugins' tabs show, by view id. */
export const pluginEpisodeTabCollectionsAtom = atom<{ [viewId: string]: AnimeEpisodeCollection }>({})

/** The extensions that have told which tabs they have for the anime. */
export const pluginEpisodeTabRenderedIdsAtom = atom<string[]>([])

/** What the page of an anime shows of the plugins' tabs. */
export function usePluginEpisodeTabs({ mediaId, currentView }: { mediaId: number; currentView: AnimeEntryPageView }) {
    const tabs = useAtomValue(pluginEpisodeTabsAtom)
    const collections = useAtomValue(pluginEpisodeTabCollectionsAtom)
    const renderedExtensionIds = useAtomValue(pluginEpisodeTabRenderedIdsAtom)
    const { sendPluginMessage } = useWebsocketSender()
    const selectedTab = tabs.find(({ viewId }) => viewId === currentView)
    const selectedExtensionId = selectedTab?.extensionId

    /** What becomes of the episode is the plugin's choice. */
    const selectEpisode = useCallback(
        (episode: AnimeEntryEpisode) => {
            if (!selectedExtensionId || !mediaId) return
            const { episodeNumber, aniDBEpisode } = episode
            sendPluginMessage(
                "anime:entry-episode-tab:select-episode",
                { mediaId, episodeNumber, aniDbEpisode: aniDBEpisode ?? "", episode },
                selectedExtensionId,
            )
        },
        [sendPluginMessage, selectedExtensionId, mediaId],
    )

    return {
        tabs,
        selectedTab,
        selectedEpisodeCollection: selectedTab && collections[selectedTab.viewId],
        renderedExtensionIds,
        selectEpisode,
    }
}
