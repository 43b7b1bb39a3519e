import { useLayoutEffect, useMemo, useState } from "react"
import { useListAnimeEntryEpisodeTabExtensions } from "@/core/api/extensions"
import { useSearchParams } from "@/core/navigation/router"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import { PluginEpisodeTabView } from "@/entry/places"
import { pluginEpisodeTabExtensionId } from "@/extensions/plugins/episode-tabs/plugin-episode-tab-view-id"
import type { usePluginEpisodeTabs } from "@/extensions/plugins/episode-tabs/use-plugin-episode-tabs"
import { usePlayNext } from "@/playback/start/use-play-next"
import { hasLoader } from "@/ui/layout/place"
import { useEntryPageView } from "./entry-page-view"
import { getEnabledViews } from "./entry-views"
import { chooseInitialView, findMissingNextEpisode, getDefaultEntryPageView } from "./first-view"

type PluginTabs = Pick<ReturnType<typeof usePluginEpisodeTabs>, "selectedTab" | "renderedExtensionIds">

/**
 * Chooses the view when the page opens an anime. Afterwards, replaces a plugin's view if it becomes unavailable.
 * Returns true once a view is chosen.
 */
export function useEntryPageViewChoice(
    entry: AnimeEntry | null | undefined,
    { selectedTab, renderedExtensionIds }: PluginTabs,
): boolean {
    const { currentView, setView } = useEntryPageView()
    const status = useServerStatus()
    const tab = useSearchParams().get("tab")
    const extensionIds = useTabExtensionIds()
    const [chosenFor, setChosenFor] = useState<number>()
    const { playNext } = usePlayNext()
    const isToPlay = !!playNext && playNext === entry?.mediaId

    useLayoutEffect(() => {
        if (!entry?.mediaId || !status?.settings) return
        const isToPlayElsewhere = isToPlay && findMissingNextEpisode(entry) !== undefined
        const enabled = getEnabledViews(status).filter((view) => view !== "library" || !isToPlayElsewhere)
        // Unreleased anime have nothing to stream, so override any view that other code has set.
        const isFixed = entry.media?.status === "NOT_YET_RELEASED"
        if (chosenFor !== entry.mediaId || isFixed) {
            const wanted = [tab, status.settings.library?.defaultPlaybackSource]
            const view = chooseInitialView(entry, { enabled, extensionIds }, wanted)
            if (!view) return
            setView(view)
            setChosenFor(entry.mediaId)
            return
        }
        const extensionId = pluginEpisodeTabExtensionId(currentView)
        // Keep the view while the plugin's tab exists, even if the server doesn't list its extension: the list is
        // incomplete while extensions reload.
        if (!extensionId || selectedTab) return
        const isInstalled = extensionIds?.includes(extensionId) ?? true
        if (!isInstalled || renderedExtensionIds.includes(extensionId)) setView(getDefaultEntryPageView(entry, enabled))
    }, [entry, isToPlay, status, tab, extensionIds, chosenFor, currentView, setView, selectedTab, renderedExtensionIds])

    useLayoutEffect(() => () => setView("library"), [setView])

    return !!entry && chosenFor === entry.mediaId
}

/** Returns the IDs of the extensions that may add a tab to the anime page. Undefined while they are loading. */
function useTabExtensionIds(): string[] | undefined {
    const isOffered = hasLoader(PluginEpisodeTabView)
    const { data, isSuccess, isError } = useListAnimeEntryEpisodeTabExtensions({ enabled: isOffered })
    return useMemo(() => {
        if (!isOffered) return []
        return isSuccess || isError ? (data ?? []).flatMap(({ id }) => id ?? []) : undefined
    }, [isOffered, isSuccess, isError, data])
}
