import { place } from "@/ui/layout/place"

/** Components through which plugins add content to other features' pages. */

export { PluginWebviewSlot } from "./plugins/webview/plugin-webview-slot"

// Plugins' buttons and menu items.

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

/** Renders nothing, but requests the tabs that `usePluginEpisodeTabs` returns. */
export const PluginEpisodeTabsHost = place(() =>
    import("./plugins/episode-tabs/use-plugin-episode-tabs-host").then((module) => module.PluginEpisodeTabsHost),
)
export const PluginEpisodeTabIcon = place(() =>
    import("./plugins/episode-tabs/plugin-episode-tab-icon").then((module) => module.PluginEpisodeTabIcon),
)
