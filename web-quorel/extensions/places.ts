import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"
import { place } from "@/ui/layout/place"

/** Where plugins draw in the client's own screens. */

export const PluginWebviewSlot = place<{ slot: string }>()

// Their buttons and menu items.

export const PluginAnimeLibraryDropdownItems = place()
export const PluginMangaLibraryDropdownItems = place()
export const PluginAnimePageButtons = place<{ media: AnimeMedia }>()
export const PluginAnimePageDropdownItems = place<{ media: AnimeMedia }>()
export const PluginMangaPageButtons = place<{ media: MangaMedia }>()
export const PluginMangaPageDropdownItems = place<{ media: MangaMedia }>()
export const PluginEpisodeCardContextMenuItems = place<{ episode?: AnimeEntryEpisode | null; type?: string }>()
export const PluginMediaCardContextMenuItems = place<{ for: EntryType; media: AnimeMedia }>()
export const PluginEpisodeGridItemMenuItems = place<{
    isDropdownMenu: boolean
    type: string
    episode: AnimeEntryEpisode
}>()

/** Draws nothing: it asks the plugins for their tabs on the anime's page, which `usePluginEpisodeTabs` then gives. */
export const PluginEpisodeTabsHost = place<{
    mediaId: number
    currentView: AnimeEntryPageView
    setView: (view: AnimeEntryPageView) => void
}>()
export const PluginEpisodeTabIcon = place<{ icon?: string | null; className?: string }>()
