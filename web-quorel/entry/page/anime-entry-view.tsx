import { useAtomValue } from "jotai"
import type { ReactNode } from "react"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { LibraryEpisodeSection } from "@/entry/library-view/library-episode-section"
import { MediaEntryCharactersSection } from "@/entry/media/media-entry-characters-section"
import { RelationsRecommendationsSection } from "@/entry/media/relations-recommendations-section"
import { DebridStreamPage, OnlineStreamPage, PluginEpisodeTabView, TorrentStreamPage } from "@/entry/places"
import { PluginWebviewSlot } from "@/extensions/places"
import { usePluginEpisodeTabs } from "@/extensions/plugins/episode-tabs/use-plugin-episode-tabs"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { cn } from "@/ui/foundation/class-names"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import type { AnimeEntryPageView } from "./entry-page-view"
import { ENTRY_VIEW_FADE } from "./entry-view-fade"

interface AnimeEntryViewProps {
    view: AnimeEntryPageView
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
    detailsLoading: boolean
}

/** The episodes from one source, followed by the sections that all views have in common. */
export function AnimeEntryView({ view, entry, details, detailsLoading }: AnimeEntryViewProps) {
    const bottomSection = (
        <div className="space-y-section pt-6">
            <PluginWebviewSlot slot="after-anime-entry-episode-list" />
            <MediaEntryCharactersSection details={details} loading={detailsLoading} />
            <RelationsRecommendationsSection entry={entry} details={details} loading={detailsLoading} />
        </div>
    )
    const episodes = { entry, bottomSection }
    const views: { [id: string]: ReactNode } = {
        library: (
            <PageWrapper {...ENTRY_VIEW_FADE} data-anime-entry-page-episode-list-view className="pt-8">
                <LibraryEpisodeSection {...episodes} />
            </PageWrapper>
        ),
        torrentstream: <TorrentStreamPage {...episodes} />,
        debridstream: <DebridStreamPage {...episodes} />,
        onlinestream: <OnlineView {...episodes} />,
    }
    return views[view] ?? <PluginView {...episodes} view={view} />
}

function OnlineView({ entry, bottomSection }: Pick<AnimeEntryViewProps, "entry"> & { bottomSection: ReactNode }) {
    const isPlayerFullscreen = useAtomValue(videoCoreFullscreenAtom)
    return (
        <PageWrapper
            {...ENTRY_VIEW_FADE}
            data-anime-entry-page-online-streaming-view
            className={cn("space-y-section pt-8 lg:pt-4", isPlayerFullscreen && "z-full-player")}
        >
            <div data-anime-entry-page-online-streaming-view-content>
                <OnlineStreamPage animeEntry={entry} animeEntryLoading={false} hideBackButton />
            </div>
            {bottomSection}
        </PageWrapper>
    )
}

type PluginViewProps = Pick<AnimeEntryViewProps, "view" | "entry"> & { bottomSection: ReactNode }

/** Shows a plugin's episode tab, or a loading spinner until the plugin has registered the tab. */
function PluginView({ view, entry, bottomSection }: PluginViewProps) {
    const { selectedTab, selectedEpisodeCollection, selectEpisode } = usePluginEpisodeTabs({
        mediaId: entry.mediaId ?? 0,
        currentView: view,
    })
    return (
        <PageWrapper {...ENTRY_VIEW_FADE} data-anime-entry-page-plugin-episode-tab-view>
            {selectedTab ? (
                <PluginEpisodeTabView
                    entry={entry}
                    tab={selectedTab}
                    episodeCollection={selectedEpisodeCollection}
                    bottomSection={bottomSection}
                    onSelectEpisode={selectEpisode}
                />
            ) : (
                <LoadingSpinner />
            )}
        </PageWrapper>
    )
}
