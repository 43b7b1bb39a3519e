import type { AnimeEntryEpisode, AnimeEpisodeCollection } from "@/core/records/anime-entry"
import { type Reader, readFlag, readList, readMembers, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginAnimeEntryEpisodeTabsRenderEvent = pluginEventSender(
    "AnimeEntryEpisodeTabsRender",
    "anime:entry-episode-tabs:render",
)
export const usePluginAnimeEntryEpisodeTabOpenEvent = pluginEventSender(
    "AnimeEntryEpisodeTabOpen",
    "anime:entry-episode-tab:open",
)
export const usePluginAnimeEntryEpisodeTabSelectEpisodeEvent = pluginEventSender(
    "AnimeEntryEpisodeTabSelectEpisode",
    "anime:entry-episode-tab:select-episode",
)
export const usePluginAnimeEntryEpisodeTabStateChangedEvent = pluginEventSender(
    "AnimeEntryEpisodeTabStateChanged",
    "anime:entry-episode-tab:state-changed",
)

const readCollection = readRecord<AnimeEpisodeCollection>({
    episodes: readList(readMembers as Reader<AnimeEntryEpisode>),
    hasMappingError: readFlag,
})

export const usePluginAnimeEntryEpisodeTabsUpdatedListener = pluginEventListener(
    "anime:entry-episode-tabs:updated",
    readRecord({ tabs: readList(readRecord({ name: readText, icon: readText })) }),
)
export const usePluginAnimeEntryEpisodeTabEpisodeCollectionListener = pluginEventListener(
    "anime:entry-episode-tab:episode-collection",
    readRecord({ episodeCollection: (sent) => (sent ? readCollection(sent) : undefined) }),
)
