/*
 * Renders the tabs that switch an anime's page between its views. The offered views follow from
 * the media, the server status and the plugins' tabs, and the chosen one is read and changed
 * through `useEntryPageView`.
 */
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useServerStatus } from "@/core/state/server-status"
import type { PluginEpisodeTab } from "@/extensions/plugins/episode-tabs/plugin-episode-tab-state"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { useEntryPageView } from "./entry-page-view"
import { getOfferedViews } from "./entry-views"

export interface AnimeEntryPageTabsProps {
    entry: AnimeEntry | undefined
    pluginTabs?: PluginEpisodeTab[]
}

/** Tabs for the episode sources. Renders nothing if there is only one source. */
export function AnimeEntryPageTabs({ entry, pluginTabs = [] }: AnimeEntryPageTabsProps) {
    const { currentView, setView } = useEntryPageView()
    const views = getOfferedViews(entry?.media, useServerStatus(), pluginTabs)
    // Must stay below the hooks, which React requires to run in the same order in each render.
    if (!entry || views.length < 2) return null

    // Just the current tab shows its icon; for the others, `icon` is `false`.
    return (
        <div data-anime-entry-page-tabs-container className="min-w-0">
            <StaticTabs
                className="flex-wrap"
                items={views.map(({ id, name, icon }) => ({
                    name,
                    icon: id === currentView && icon,
                    isCurrent: id === currentView,
                    // Passes the view's ID, not its name, because `currentView` is compared with
                    // IDs.
                    onClick: () => setView(id),
                }))}
            />
        </div>
    )
}
