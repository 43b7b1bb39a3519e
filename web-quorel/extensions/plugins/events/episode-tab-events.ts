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

export const usePluginAnimeEntryEpisodeTabsUpdatedListener = pluginEventListener("anime:entry-episode-tabs:updated")
export const usePluginAnimeEntryEpisodeTabEpisodeCollectionListener = pluginEventListener(
    "anime:entry-episode-tab:episode-collection",
)
