import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import type { OnlineStreamEpisode } from "@/core/records/onlinestream"
import {
    usePluginActionRenderAnimeLibraryDropdownItemsEvent,
    usePluginActionRenderAnimeLibraryDropdownItemsListener,
    usePluginActionRenderAnimePageButtonsEvent,
    usePluginActionRenderAnimePageButtonsListener,
    usePluginActionRenderAnimePageDropdownItemsEvent,
    usePluginActionRenderAnimePageDropdownItemsListener,
    usePluginActionRenderEpisodeCardContextMenuItemsEvent,
    usePluginActionRenderEpisodeCardContextMenuItemsListener,
    usePluginActionRenderEpisodeGridItemMenuItemsEvent,
    usePluginActionRenderEpisodeGridItemMenuItemsListener,
    usePluginActionRenderMangaLibraryDropdownItemsEvent,
    usePluginActionRenderMangaLibraryDropdownItemsListener,
    usePluginActionRenderMangaPageButtonsEvent,
    usePluginActionRenderMangaPageButtonsListener,
    usePluginActionRenderMangaPageDropdownItemsEvent,
    usePluginActionRenderMangaPageDropdownItemsListener,
    usePluginActionRenderMediaCardContextMenuItemsEvent,
    usePluginActionRenderMediaCardContextMenuItemsListener,
} from "../events/action-events"
import { ContextMenuItems, DropdownItems, EpisodeItems, PageButtons } from "./plugin-action-components"
import { actionSlot } from "./plugin-action-slot"

const getMedia = ({ media }: { media: AnimeMedia }) => ({ media })
const getNothing = () => ({})

export const PluginAnimePageButtons = actionSlot<{ media: AnimeMedia }>({
    useRequest: () => usePluginActionRenderAnimePageButtonsEvent().sendActionRenderAnimePageButtonsEvent,
    useUpdates: usePluginActionRenderAnimePageButtonsListener,
    Component: PageButtons,
    getContext: getMedia,
})

export const PluginAnimePageDropdownItems = actionSlot<{ media: AnimeMedia }>({
    useRequest: () => usePluginActionRenderAnimePageDropdownItemsEvent().sendActionRenderAnimePageDropdownItemsEvent,
    useUpdates: usePluginActionRenderAnimePageDropdownItemsListener,
    Component: DropdownItems,
    getContext: getMedia,
})

export const PluginMangaPageButtons = actionSlot<{ media: MangaMedia }>({
    useRequest: () => usePluginActionRenderMangaPageButtonsEvent().sendActionRenderMangaPageButtonsEvent,
    useUpdates: usePluginActionRenderMangaPageButtonsListener,
    Component: PageButtons,
    getContext: getMedia,
})

export const PluginMangaPageDropdownItems = actionSlot<{ media: MangaMedia }>({
    useRequest: () => usePluginActionRenderMangaPageDropdownItemsEvent().sendActionRenderMangaPageDropdownItemsEvent,
    useUpdates: usePluginActionRenderMangaPageDropdownItemsListener,
    Component: DropdownItems,
    getContext: getMedia,
})

export const PluginAnimeLibraryDropdownItems = actionSlot({
    useRequest: () =>
        usePluginActionRenderAnimeLibraryDropdownItemsEvent().sendActionRenderAnimeLibraryDropdownItemsEvent,
    useUpdates: usePluginActionRenderAnimeLibraryDropdownItemsListener,
    Component: DropdownItems,
    getContext: getNothing,
})

export const PluginMangaLibraryDropdownItems = actionSlot({
    useRequest: () =>
        usePluginActionRenderMangaLibraryDropdownItemsEvent().sendActionRenderMangaLibraryDropdownItemsEvent,
    useUpdates: usePluginActionRenderMangaLibraryDropdownItemsListener,
    Component: DropdownItems,
    getContext: getNothing,
})

export const PluginMediaCardContextMenuItems = actionSlot<{ for: EntryType; media: AnimeMedia }>({
    useRequest: () =>
        usePluginActionRenderMediaCardContextMenuItemsEvent().sendActionRenderMediaCardContextMenuItemsEvent,
    useUpdates: usePluginActionRenderMediaCardContextMenuItemsListener,
    Component: ContextMenuItems,
    getContext: getMedia,
    accepts: (item, slot) => item.for === slot.for || item.for === "both",
})

export const PluginEpisodeCardContextMenuItems = actionSlot<{ episode?: AnimeEntryEpisode | null; type?: string }>({
    useRequest: () =>
        usePluginActionRenderEpisodeCardContextMenuItemsEvent().sendActionRenderEpisodeCardContextMenuItemsEvent,
    useUpdates: usePluginActionRenderEpisodeCardContextMenuItemsListener,
    Component: ContextMenuItems,
    getContext: ({ episode }) => ({ episode }),
    accepts: (item, slot) => !item.type || item.type === slot.type,
})

export const PluginEpisodeGridItemMenuItems = actionSlot<{
    isDropdownMenu: boolean
    type: string
    episode: AnimeEntryEpisode | OnlineStreamEpisode
}>({
    useRequest: () =>
        usePluginActionRenderEpisodeGridItemMenuItemsEvent().sendActionRenderEpisodeGridItemMenuItemsEvent,
    useUpdates: usePluginActionRenderEpisodeGridItemMenuItemsListener,
    Component: EpisodeItems,
    getContext: ({ episode, type }) => ({ episode, type }),
    accepts: (item, slot) => item.type === slot.type,
})
