/*
 * Keeps the tab atoms in step with the plugins and the page. For each anime it requests tabs, and
 * the listeners store what comes back: the tabs, the ids of the extensions that answered, and the
 * episodes by view id. Effects then tell the plugins which tab is open and send the selected one
 * an open event. When a plugin is unloaded, its entries are removed from the three atoms.
 */
import { useAtom, useSetAtom } from "jotai"
import { startTransition, useCallback, useEffect, useLayoutEffect } from "react"
import type { EpisodeTabContent } from "@/core/records/plugin-episode-tab"
import type { ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    usePluginAnimeEntryEpisodeTabEpisodeCollectionListener,
    usePluginAnimeEntryEpisodeTabOpenEvent,
    usePluginAnimeEntryEpisodeTabStateChangedEvent,
    usePluginAnimeEntryEpisodeTabsRenderEvent,
    usePluginAnimeEntryEpisodeTabsUpdatedListener,
} from "../events/episode-tab-events"
import { removePluginItems, replacePluginItems } from "../plugin-items"
import { usePluginContentRequest } from "../use-plugin-content-request"
import {
    pluginEpisodeTabCollectionsAtom,
    pluginEpisodeTabRenderedIdsAtom,
    pluginEpisodeTabsAtom,
} from "./plugin-episode-tab-state"
import { pluginEpisodeTabViewId } from "./plugin-episode-tab-view-id"

export interface PluginEpisodeTabsHostProps {
    mediaId: number
    currentView: AnimeEntryPageView
    setView: (view: AnimeEntryPageView) => void
}

/**
 * Compares runs of digits as numbers, so that Ep 2 comes before Ep 10.
 */
const nameOrder = new Intl.Collator(undefined, { numeric: true })

/** Requests plugins' tabs for the anime page, stores them, and notifies each plugin whether its tab is open. */
export function usePluginEpisodeTabsHost({ mediaId, currentView, setView }: PluginEpisodeTabsHostProps): void {
    const [tabs, setTabs] = useAtom(pluginEpisodeTabsAtom)
    const setCollections = useSetAtom(pluginEpisodeTabCollectionsAtom)
    const setRenderedIds = useSetAtom(pluginEpisodeTabRenderedIdsAtom)
    const { sendAnimeEntryEpisodeTabsRenderEvent } = usePluginAnimeEntryEpisodeTabsRenderEvent()
    const { sendAnimeEntryEpisodeTabStateChangedEvent } = usePluginAnimeEntryEpisodeTabStateChangedEvent()
    const { sendAnimeEntryEpisodeTabOpenEvent } = usePluginAnimeEntryEpisodeTabOpenEvent()

    const onUpdate = useCallback(
        ({ tabs: sent }: ServerPluginEvents["anime:entry-episode-tabs:updated"], extensionId: string) => {
            // Derived from the extension id alone, so several tabs of one extension share a view
            // id: for extension a it is episodeTab:a.
            const viewId = pluginEpisodeTabViewId(extensionId)
            const newTabs = sent
                .map((tab) => ({ ...tab, extensionId, viewId }))
                .sort((a, b) => nameOrder.compare(a.name, b.name))
            startTransition(() => {
                // Returning the same array for a known id leaves the atom unchanged, so a repeated
                // update adds no duplicate and causes no render through this atom.
                setRenderedIds((ids) => (ids.includes(extensionId) ? ids : [...ids, extensionId]))
                setTabs((before) => replacePluginItems(before, extensionId, newTabs))
            })
        },
        [setRenderedIds, setTabs],
    )
    usePluginAnimeEntryEpisodeTabsUpdatedListener(onUpdate, "")

    const onCollection = useCallback(
        ({ episodeCollection }: EpisodeTabContent, extensionId: string) =>
            startTransition(() =>
                setCollections((before) => ({ ...before, [pluginEpisodeTabViewId(extensionId)]: episodeCollection })),
            ),
        [setCollections],
    )
    usePluginAnimeEntryEpisodeTabEpisodeCollectionListener(onCollection, "")

    const onPluginUnloaded = useLatestCallback((extensionId: string | null | undefined) => {
        const viewId = pluginEpisodeTabViewId(extensionId ?? "")
        startTransition(() => {
            setTabs((before) => removePluginItems(before, extensionId))
            setRenderedIds((ids) => ids.filter((id) => id !== extensionId))
            // Copies the entries except the one under viewId. If the plugin had sent no episodes,
            // the copy has the same entries as before.
            setCollections(({ [viewId]: _, ...others }) => others)
            // Without its tab this view would have nothing to show, so the page returns to the
            // library. A user who is on another view stays there.
            if (currentView === viewId) setView("library")
        })
    })
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: onPluginUnloaded })

    // biome-ignore lint/correctness/useExhaustiveDependencies: clears the episodes of the previous anime before the page shows them
    useLayoutEffect(() => setCollections({}), [mediaId, setCollections])
    usePluginContentRequest(() => {
        // An id of 0 means that there is no anime to request tabs for.
        if (!mediaId) return
        // Emptied before the request goes out, so that the list then fills with the extensions
        // that answer for this anime.
        setRenderedIds([])
        sendAnimeEntryEpisodeTabsRenderEvent({ mediaId }, "")
    }, [mediaId])

    useEffect(() => {
        // Sent for all tabs whenever the tabs or the view change, and not just for the tab that
        // changed. If b is open and a is not, a gets false and b gets true.
        for (const { extensionId, viewId } of tabs) {
            sendAnimeEntryEpisodeTabStateChangedEvent({ isOpen: viewId === currentView }, extensionId)
        }
    }, [tabs, currentView, sendAnimeEntryEpisodeTabStateChangedEvent])

    const selectedTab = tabs.find(({ viewId }) => viewId === currentView)
    // Depends on the tab object, not just its id. Tabs are built anew from each update, so the
    // open event is sent again after the selected plugin updates its tabs, as well as after a
    // change of anime.
    useEffect(() => {
        if (selectedTab && mediaId) sendAnimeEntryEpisodeTabOpenEvent({ mediaId }, selectedTab.extensionId)
    }, [selectedTab, mediaId, sendAnimeEntryEpisodeTabOpenEvent])
}

/** `usePluginEpisodeTabsHost` as a component, so that the page can load its code separately. */
export function PluginEpisodeTabsHost(props: PluginEpisodeTabsHostProps) {
    usePluginEpisodeTabsHost(props)
    return null
}
