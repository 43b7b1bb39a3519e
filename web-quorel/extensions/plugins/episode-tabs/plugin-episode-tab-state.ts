import { atom } from "jotai"
import type { AnimeEpisodeCollection } from "@/core/records/anime-entry"
import type { EpisodeTabDescription } from "@/core/records/plugin-episode-tab"
import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"

/** A tab that a plugin adds to the page of an anime. */
export type PluginEpisodeTab = EpisodeTabDescription & {
    extensionId: string
    viewId: AnimeEntryPageView
}

export const pluginEpisodeTabsAtom = atom<PluginEpisodeTab[]>([])

/** What the plugins' tabs show, by view id. */
export const pluginEpisodeTabCollectionsAtom = atom<{ [viewId: string]: AnimeEpisodeCollection | undefined }>({})

/** The extensions that have told which tabs they have for the anime. */
export const pluginEpisodeTabRenderedIdsAtom = atom<string[]>([])
