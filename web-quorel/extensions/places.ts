import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import { place } from "@/ui/layout/place"

/** Where plugins draw in the client's own screens. */

export const PluginWebviewSlot = place<{ slot: string }>()

// Their rows in context menus.

export const PluginEpisodeCardContextMenuItems = place<{ episode?: AnimeEntryEpisode | null; type?: string }>()
export const PluginMediaCardContextMenuItems = place<{ for: EntryType; media: AnimeMedia }>()
