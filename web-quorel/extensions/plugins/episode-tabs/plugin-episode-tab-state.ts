import { atom } from "jotai"
import type { AnimeEpisodeCollection } from "@/core/records/anime-entry"
import type { EpisodeTabDescription } from "@/core/records/plugin-episode-tab"
import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"

/** A tab that a plugin adds to the anime page. */
export type PluginEpisodeTab = EpisodeTabDescription & {
    extensionId: string
    viewId: AnimeEntryPageView
}

export const pluginEpisodeTabsAtom = atom<PluginEpisodeTab[]>([])

/** Episodes in plugins' tabs, by view id. */
export const pluginEpisodeTabCollectionsAtom = atom<{ [viewId: string]: AnimeEpisodeCollection | undefined }>({})

/** Ids of the extensions that have sent their tabs for the current anime. */
export const pluginEpisodeTabRenderedIdsAtom = atom<string[]>([])
