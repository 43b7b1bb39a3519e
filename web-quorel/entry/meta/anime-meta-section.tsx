import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useHasDebridService, useServerStatus } from "@/core/state/server-status"
import { MediaPageHeader } from "@/entry/header/media-page-header"
import { MediaPageHeaderDetailsContainer } from "@/entry/header/media-page-header-details-container"
import { MediaPageHeaderEntryDetails } from "@/entry/header/media-page-header-entry-details"
import { AnimeEntryPageTabs } from "@/entry/page/anime-entry-page-tabs"
import { useEntryPageView } from "@/entry/page/entry-page-view"
import { PluginEpisodeTabsHost, PluginWebviewSlot } from "@/extensions/places"
import type { PluginEpisodeTab } from "@/extensions/plugins/episode-tabs/plugin-episode-tab-state"
import { AnimeEntryActions } from "./anime-entry-actions"
import { AnimeEntryFacts } from "./anime-entry-facts"
import { AnimeEntryLinks } from "./anime-entry-links"
import { AnimeEntryNextAiringEpisode } from "./anime-entry-next-airing-episode"
import { AnimeEntryNotices } from "./anime-entry-notices"
import { getEntryActions } from "./entry-offers"

export interface AnimeMetaSectionProps {
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
    detailsLoading: boolean
    pluginTabs: PluginEpisodeTab[]
}

/** The top of an anime's page: its details, actions and episode sources. */
export function AnimeMetaSection({ entry, details, detailsLoading, pluginTabs }: AnimeMetaSectionProps) {
    const { currentView, setView, isLibraryView } = useEntryPageView()
    const hasTorrentClient = useServerStatus()?.settings?.torrent?.defaultTorrentClient !== "none"
    const { hasDebridService } = useHasDebridService()
    const { media } = entry
    if (!media) return null

    const offers = getEntryActions(entry, { isLibraryView, canDownload: hasTorrentClient || hasDebridService })
    return (
        <div data-anime-meta-section>
            <MediaPageHeader backgroundImage={media.bannerImage} coverImage={media.coverImage?.extraLarge}>
                <MediaPageHeaderDetailsContainer>
                    <MediaPageHeaderEntryDetails
                        media={media}
                        type="anime"
                        progressTotal={media.episodes}
                        listData={entry.listData}
                        after={<AnimeEntryLinks media={media} />}
                    >
                        <AnimeEntryFacts media={media} details={details} isLoading={detailsLoading && !details} />
                    </MediaPageHeaderEntryDetails>
                </MediaPageHeaderDetailsContainer>
            </MediaPageHeader>

            <div className="relative z-5 space-y-5 px-gutter pt-7">
                <PluginWebviewSlot slot="after-media-entry-details" />
                <div
                    data-anime-meta-section-after-header
                    className="flex flex-col gap-4 xl:flex-row xl:items-center xl:justify-between"
                >
                    <AnimeEntryActions entry={entry} details={details} offers={offers} />
                    <AnimeEntryPageTabs entry={entry} pluginTabs={pluginTabs} />
                </div>
                <AnimeEntryNextAiringEpisode media={media} />
                <AnimeEntryNotices entry={entry} lacksMetadata={offers.lacksMetadata} />
            </div>
            <PluginEpisodeTabsHost mediaId={entry.mediaId ?? 0} currentView={currentView} setView={setView} />
        </div>
    )
}
