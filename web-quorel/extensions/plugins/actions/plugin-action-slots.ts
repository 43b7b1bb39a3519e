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
import { ContextMenuItems, DropdownItems, EpisodeItems, PageButtons } from "./plugin-action-looks"
import { actionSlot } from "./plugin-action-slot"

const getMedia = ({ media }: { media: AnimeMedia }) => ({ media })
const getNothing = () => ({})

export const PluginAnimePageButtons = actionSlot<{ media: AnimeMedia }>({
    useRequest: () => usePluginActionRenderAnimePageButtonsEvent().sendActionRenderAnimePageButtonsEvent,
    useUpdates: usePluginActionRenderAnimePageButtonsListener,
    Look: PageButtons,
    getContext: getMedia,
})

export const PluginAnimePageDropdownItems = actionSlot<{ media: AnimeMedia }>({
    useRequest: () => usePluginActionRenderAnimePageDropdownItemsEvent().sendActionRenderAnimePageDropdownItemsEvent,
    useUpdates: usePluginActionRenderAnimePageDropdownItemsListener,
    Look: DropdownItems,
    getContext: getMedia,
})

export const PluginMangaPageButtons = actionSlot<{ media: MangaMedia }>({
    useRequest: () => usePluginActionRenderMangaPageButtonsEvent().sendActionRenderMangaPageButtonsEvent,
    useUpdates: usePluginActionRenderMangaPageButtonsListener,
    Look: PageButtons,
    getContext: getMedia,
})

export const PluginMangaPageDropdownItems = actionSlot<{ media: MangaMedia }>({
    useRequest: () => usePluginActionRenderMangaPageDropdownItemsEvent().sendActionRenderMangaPageDropdownItemsEvent,
    useUpdates: usePluginActionRenderMangaPageDropdownItemsListener,
    Look: DropdownItems,
    getContext: getMedia,
})

export const PluginAnimeLibraryDropdownItems = actionSlot({
    useRequest: () =>
        usePluginActionRenderAnimeLibraryDropdownItemsEvent().sendActionRenderAnimeLibraryDropdownItemsEvent,
    useUpdates: usePluginActionRenderAnimeLibraryDropdownItemsListener,
    Look: DropdownItems,
    getContext: getNothing,
})

export const PluginMangaLibraryDropdownItems = actionSlot({
    useRequest: () =>
        usePluginActionRenderMangaLibraryDropdownItemsEvent().sendActionRenderMangaLibraryDropdownItemsEvent,
    useUpdates: usePluginActionRenderMangaLibraryDropdownItemsListener,
    Look: DropdownItems,
    getContext: getNothing,
})

export const PluginMediaCardContextMenuItems = actionSlot<{ for: EntryType; media: AnimeMedia }>({
    useRequest: () =>
        usePluginActionRenderMediaCardContextMenuItemsEvent().sendActionRenderMediaCardContextMenuItemsEvent,
    useUpdates: usePluginActionRenderMediaCardContextMenuItemsListener,
    Look: ContextMenuItems,
    getContext: getMedia,
    accepts: (item, slot) => item.for === slot.for || item.for === "both",
})

export const PluginEpisodeCardContextMenuItems = actionSlot<{ episode?: AnimeEntryEpisode | null; type?: string }>({
    useRequest: () =>
        usePluginActionRenderEpisodeCardContextMenuItemsEvent().sendActionRenderEpisodeCardContextMenuItemsEvent,
    useUpdates: usePluginActionRenderEpisodeCardContextMenuItemsListener,
    Look: ContextMenuItems,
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
    Look: EpisodeItems,
    getContext: ({ episode, type }) => ({ episode, type }),
    accepts: (item, slot) => item.type === slot.type,
})
