import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import { place } from "@/ui/layout/place"

/** What the cards, dialogs and pages of a media mount of other features. */

export const PluginWebviewSlot = place<{ slot: string }>()

export const PluginEpisodeCardContextMenuItems = place<{ episode?: AnimeEntryEpisode | null; type?: string }>()

export const PluginMediaCardContextMenuItems = place<{ for: EntryType; media: AnimeMedia }>()
