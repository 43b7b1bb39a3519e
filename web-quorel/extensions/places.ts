import { place } from "@/ui/layout/place"

/** Where plugins draw in the client's own screens. */

export { PluginWebviewSlot } from "./plugins/webview/plugin-webview-slot"

// Their buttons and menu items.

const loadActionSlots = () => import("./plugins/actions/plugin-action-slots")

export const PluginAnimeLibraryDropdownItems = place(() =>
    loadActionSlots().then((slots) => slots.PluginAnimeLibraryDropdownItems),
)
export const PluginMangaLibraryDropdownItems = place(() =>
    loadActionSlots().then((slots) => slots.PluginMangaLibraryDropdownItems),
)
export const PluginAnimePageButtons = place(() => loadActionSlots().then((slots) => slots.PluginAnimePageButtons))
export const PluginAnimePageDropdownItems = place(() =>
    loadActionSlots().then((slots) => slots.PluginAnimePageDropdownItems),
)
export const PluginMangaPageButtons = place(() => loadActionSlots().then((slots) => slots.PluginMangaPageButtons))
export const PluginMangaPageDropdownItems = place(() =>
    loadActionSlots().then((slots) => slots.PluginMangaPageDropdownItems),
)
export const PluginEpisodeCardContextMenuItems = place(() =>
    loadActionSlots().then((slots) => slots.PluginEpisodeCardContextMenuItems),
)
export const PluginMediaCardContextMenuItems = place(() =>
    loadActionSlots().then((slots) => slots.PluginMediaCardContextMenuItems),
)
export const PluginEpisodeGridItemMenuItems = place(() =>
    loadActionSlots().then((slots) => slots.PluginEpisodeGridItemMenuItems),
)

/** Draws nothing: it asks the plugins for their tabs on the anime's page, which `usePluginEpisodeTabs` then gives. */
export const PluginEpisodeTabsHost = place(() =>
    import("./plugins/episode-tabs/use-plugin-episode-tabs-host").then((module) => module.PluginEpisodeTabsHost),
)
export const PluginEpisodeTabIcon = place(() =>
    import("./plugins/episode-tabs/plugin-episode-tab-icon").then((module) => module.PluginEpisodeTabIcon),
)
