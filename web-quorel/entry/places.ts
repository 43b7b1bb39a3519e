import type { ReactNode } from "react"
import type { AnimeEntry, AnimeEntryEpisode, AnimeEpisodeCollection } from "@/core/records/anime-entry"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import type { MangaEntry, MangaEntryDetails } from "@/core/records/manga"
import type { PluginEpisodeTab } from "@/extensions/plugins/episode-tabs/plugin-episode-tab-state"
import { place } from "@/ui/layout/place"

// Views of an anime's page.

interface EpisodeViewProps {
    entry: AnimeEntry
    /** Sections that the page shows below the episodes. */
    bottomSection: ReactNode
}

export const TorrentStreamPage = place<EpisodeViewProps>(() =>
    import("@/playback/streams/view/stream-page").then((module) => module.TorrentStreamPage),
)
export const DebridStreamPage = place<EpisodeViewProps>(() =>
    import("@/playback/streams/view/stream-page").then((module) => module.DebridStreamPage),
)
export const OnlineStreamPage = place<{ animeEntry: AnimeEntry; animeEntryLoading: boolean; hideBackButton: boolean }>(
    () => import("@/playback/online/page/online-stream-page").then((module) => module.OnlineStreamPage),
)
export const PluginEpisodeTabView = place<
    EpisodeViewProps & {
        tab: PluginEpisodeTab
        episodeCollection?: AnimeEpisodeCollection
        onSelectEpisode: (episode: AnimeEntryEpisode) => void
    }
>(() =>
    import("@/extensions/plugins/episode-tabs/plugin-episode-tab-view").then((module) => module.PluginEpisodeTabView),
)

// Torrent search and auto-downloader.

export const TorrentSearchButton = place<{ entry: AnimeEntry; onClick?: () => void }>(() =>
    import("@/torrents/download/torrent-search-button").then((module) => module.TorrentSearchButton),
)
export const TorrentSearchDrawer = place<{ entry: AnimeEntry; isPlaylistDrawer?: boolean }>(() =>
    import("@/torrents/search/torrent-search-drawer").then((module) => module.TorrentSearchDrawer),
)
export const AutoDownloaderRuleForm = place<{
    type: "create" | "edit"
    rule?: AutoDownloaderRule
    mediaId?: number
    onRuleCreatedOrDeleted?: () => void
}>(() =>
    import("@/torrents/auto-downloader/rule-form/auto-downloader-rule-form").then(
        (module) => module.AutoDownloaderRuleForm,
    ),
)
export const AutoDownloaderRuleList = place<{
    rules: AutoDownloaderRule[]
    className?: string
    children: ReactNode
}>(() =>
    import("@/torrents/auto-downloader/rule-form/auto-downloader-rule-list").then(
        (module) => module.AutoDownloaderRuleList,
    ),
)

// Content of manga previews.

export const MangaRecommendations = place<{
    entry: MangaEntry
    details?: MangaEntryDetails | null
    maxCol?: number
}>(() => import("@/manga/entry/manga-recommendations").then((module) => module.MangaRecommendations))
