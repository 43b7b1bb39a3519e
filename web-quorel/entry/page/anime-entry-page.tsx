import { useAtomValue } from "jotai"
import { useGetAnilistAnimeDetails } from "@/core/api/anilist"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { AnimeMetaSection } from "@/entry/meta/anime-meta-section"
import { TorrentSearchDrawer } from "@/entry/places"
import { PluginWebviewSlot } from "@/extensions/places"
import { usePluginEpisodeTabs } from "@/extensions/plugins/episode-tabs/use-plugin-episode-tabs"
import { usePlayNextUntilPageEnds } from "@/playback/start/use-play-next"
import { cn } from "@/ui/foundation/class-names"
import { useHasPainted } from "@/ui/foundation/use-has-painted"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AnimeEntryView } from "./anime-entry-view"
import { EntryPageFallback } from "./entry-page-fallback"
import { useEntryPageView } from "./entry-page-view"
import { ENTRY_VIEW_FADE } from "./entry-view-fade"
import { useDownloadUrlParameter } from "./use-download-url-parameter"
import { useEntryPageViewChoice } from "./use-entry-page-view-choice"
import { useEntryDocumentTitle, useOpenedMediaId } from "./use-opened-entry"
import { useViewCommands } from "./use-view-commands"

export function AnimeEntryPage() {
    const mediaId = useOpenedMediaId()
    const request = useGetAnimeEntry(mediaId)
    const entry = request.data
    const { data: details, isLoading: areDetailsLoading } = useGetAnilistAnimeDetails(mediaId)
    const { currentView, isOnlineStreamingView } = useEntryPageView()
    const pluginTabs = usePluginEpisodeTabs({ mediaId: mediaId ?? 0, currentView })
    const isViewChosen = useEntryPageViewChoice(entry, pluginTabs)
    const isPlayerFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const isHeaderDrawn = useHasPainted(entry?.mediaId)
    useViewCommands(entry?.media, pluginTabs.tabs)
    usePlayNextUntilPageEnds(mediaId)
    useDownloadUrlParameter()
    useEntryDocumentTitle(entry?.media?.title?.userPreferred)

    if (!entry) return <EntryPageFallback type="anime" mediaId={mediaId} request={request} />
    return (
        <div
            data-anime-entry-page
            data-media={JSON.stringify(entry.media)}
            data-anime-entry-list-data={JSON.stringify(entry.listData)}
        >
            <AnimeMetaSection
                key={entry.mediaId}
                entry={entry}
                details={details}
                detailsLoading={areDetailsLoading}
                pluginTabs={pluginTabs.tabs}
            />
            <div data-anime-entry-page-content-container>
                <PageWrapper
                    {...ENTRY_VIEW_FADE}
                    data-anime-entry-page-content
                    // Raise this element, which contains the online player, while the player fills the window.
                    className={cn("px-gutter pb-16", isOnlineStreamingView && isPlayerFullscreen && "z-full-player")}
                >
                    <div className="has-[iframe]:pt-5">
                        <PluginWebviewSlot slot="before-anime-entry-episode-list" />
                    </div>
                    {isViewChosen && isHeaderDrawn && (
                        <ContentSwap key={entry.mediaId} current={currentView}>
                            {(view) => (
                                <AnimeEntryView
                                    view={view}
                                    entry={entry}
                                    details={details}
                                    detailsLoading={areDetailsLoading}
                                />
                            )}
                        </ContentSwap>
                    )}
                    <PluginWebviewSlot slot="anime-screen-bottom" />
                </PageWrapper>
            </div>
            <TorrentSearchDrawer entry={entry} />
        </div>
    )
}
