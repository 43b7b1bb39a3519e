/*
 * Defines the hooks through which pages, menus and cards get plugins' actions. Each of the nine
 * places has a sender, whose render event asks plugins for their actions, and a listener, whose
 * updated event brings them. The listeners share one reader, so the actions have the same shape
 * wherever they are shown. A click is reported through a single sender that serves all the places.
 */
import type { PluginActionItem, PluginActions } from "@/core/records/plugin-action"
import { type Reader, readFlag, readGivenId, readList, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { asStyle } from "../components/plugin-properties"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

/**
 * The first argument repeats the hook's name without usePlugin and Event, and the second is the
 * type of the event that is sent. They have to be kept in step by hand, as nothing here derives
 * one from the other.
 */
export const usePluginActionRenderAnimePageButtonsEvent = pluginEventSender(
    "ActionRenderAnimePageButtons",
    "action:anime-page-buttons:render",
)
export const usePluginActionRenderAnimePageDropdownItemsEvent = pluginEventSender(
    "ActionRenderAnimePageDropdownItems",
    "action:anime-page-dropdown-items:render",
)
export const usePluginActionRenderMangaPageButtonsEvent = pluginEventSender(
    "ActionRenderMangaPageButtons",
    "action:manga-page-buttons:render",
)
export const usePluginActionRenderMangaPageDropdownItemsEvent = pluginEventSender(
    "ActionRenderMangaPageDropdownItems",
    "action:manga-page-dropdown-items:render",
)
export const usePluginActionRenderMangaLibraryDropdownItemsEvent = pluginEventSender(
    "ActionRenderMangaLibraryDropdownItems",
    "action:manga-library-dropdown-items:render",
)
export const usePluginActionRenderMediaCardContextMenuItemsEvent = pluginEventSender(
    "ActionRenderMediaCardContextMenuItems",
    "action:media-card-context-menu-items:render",
)
export const usePluginActionRenderAnimeLibraryDropdownItemsEvent = pluginEventSender(
    "ActionRenderAnimeLibraryDropdownItems",
    "action:anime-library-dropdown-items:render",
)
export const usePluginActionRenderEpisodeCardContextMenuItemsEvent = pluginEventSender(
    "ActionRenderEpisodeCardContextMenuItems",
    "action:episode-card-context-menu-items:render",
)
export const usePluginActionRenderEpisodeGridItemMenuItemsEvent = pluginEventSender(
    "ActionRenderEpisodeGridItemMenuItems",
    "action:episode-grid-item-menu-items:render",
)
/**
 * Has no matching listener here, because a click is reported to the plugin and brings back no list
 * of actions through these hooks.
 */
export const usePluginActionClickedEvent = pluginEventSender("ActionClicked", "action:clicked")

/**
 * Assigns a reader to each field of an action, for buttons and menu items alike. The cast on style
 * just adapts the type of asStyle to this field and has no effect at run time.
 */
const readItem = readRecord<PluginActionItem>({
    id: readGivenId,
    label: readText,
    intent: readText,
    style: asStyle as Reader<PluginActionItem["style"]>,
    loading: readFlag,
    disabled: readFlag,
    tooltipText: readText,
    for: readText,
    type: readText,
})
/**
 * Holds a list for buttons and one for items, so that one reader fits both kinds of place. Which
 * list to use is up to the code that receives the event.
 */
const readActions = readRecord<PluginActions>({ buttons: readList(readItem), items: readList(readItem) })

/**
 * Unlike a sender, a listener hook takes a reader for the incoming data and no name.
 */
export const usePluginActionRenderAnimePageButtonsListener = pluginEventListener(
    "action:anime-page-buttons:updated",
    readActions,
)
export const usePluginActionRenderAnimePageDropdownItemsListener = pluginEventListener(
    "action:anime-page-dropdown-items:updated",
    readActions,
)
/**
 * The type matches that of the sender except for its ending: action:manga-page-buttons:render
 * asks, and action:manga-page-buttons:updated answers. A new place needs both, with the same
 * middle part, or its request and its answer won't belong together.
 */
export const usePluginActionRenderMangaPageButtonsListener = pluginEventListener(
    "action:manga-page-buttons:updated",
    readActions,
)
export const usePluginActionRenderMangaPageDropdownItemsListener = pluginEventListener(
    "action:manga-page-dropdown-items:updated",
    readActions,
)
export const usePluginActionRenderMangaLibraryDropdownItemsListener = pluginEventListener(
    "action:manga-library-dropdown-items:updated",
    readActions,
)
export const usePluginActionRenderMediaCardContextMenuItemsListener = pluginEventListener(
    "action:media-card-context-menu-items:updated",
    readActions,
)
export const usePluginActionRenderEpisodeCardContextMenuItemsListener = pluginEventListener(
    "action:episode-card-context-menu-items:updated",
    readActions,
)
export const usePluginActionRenderEpisodeGridItemMenuItemsListener = pluginEventListener(
    "action:episode-grid-item-menu-items:updated",
    readActions,
)
export const usePluginActionRenderAnimeLibraryDropdownItemsListener = pluginEventListener(
    "action:anime-library-dropdown-items:updated",
    readActions,
)
