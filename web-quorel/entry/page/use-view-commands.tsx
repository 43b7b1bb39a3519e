import { useSetAtom } from "jotai"
import { useEffect } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useServerStatus } from "@/core/state/server-status"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { TorrentSearchDrawer } from "@/entry/places"
import type { PluginEpisodeTab } from "@/extensions/plugins/episode-tabs/plugin-episode-tab-state"
import { pluginEpisodeTabExtensionId } from "@/extensions/plugins/episode-tabs/plugin-episode-tab-view-id"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { hasLoader } from "@/ui/layout/place"
import { useEntryPageView } from "./entry-page-view"
import { getOfferedViews } from "./entry-views"

const GROUP = "anime-entry-navigation"

/**
 * Adds commands to the command palette that switch to another view of the page or, in the library view, open the
 * torrent search.
 */
export function useViewCommands(media: AnimeMedia | null | undefined, pluginTabs: PluginEpisodeTab[]): void {
    const { inject, remove } = useTovCommandInjectables()
    const { currentView, setView } = useEntryPageView()
    const setDrawerType = useSetAtom(torrentSearchDrawerTypeAtom)
    const status = useServerStatus()

    useEffect(() => {
        const views = getOfferedViews(media, status, pluginTabs).filter(({ id }) => id !== currentView)
        const commands = views.map(({ id, command }) => ({
            id,
            value: command,
            staysOpen: true,
            onSelect: () => setView(id),
        }))
        const download = { id: "download", value: "Download torrents", onSelect: () => setDrawerType("download") }
        const canDownload = currentView === "library" && hasLoader(TorrentSearchDrawer)

        inject(GROUP, {
            priority: -1,
            showBasedOnInput: "startsWith",
            items: [...commands, ...(canDownload ? [download] : [])].map((command) => ({
                ...command,
                heading: "Views",
                // Sort the plugins' views last.
                priority: pluginEpisodeTabExtensionId(command.id) ? -1 : 0,
            })),
        })
        return () => remove(GROUP)
    }, [inject, remove, media, currentView, setView, setDrawerType, status, pluginTabs])
}
