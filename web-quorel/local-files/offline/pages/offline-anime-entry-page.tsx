import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { LibraryEpisodeSection } from "@/entry/library-view/library-episode-section"
import { useEntryTitle, useOpenedMediaId, useWayHome } from "@/entry/page/use-opened-entry"
import { usePlayNextUntilPageEnds } from "@/playback/start/use-play-next"
import { MediaEntryPageLoadingDisplay } from "@/ui/layout/media-entry-page-loading-display"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { OfflineEntryHeader } from "./offline-entry-header"

/** A saved anime: how far the user is, and the episodes whose files are here. */
export function OfflineAnimeEntryPage() {
    const mediaId = useOpenedMediaId("anime")
    const { data: entry, isLoading } = useGetAnimeEntry(mediaId)
    usePlayNextUntilPageEnds(mediaId)
    useWayHome("anime", !mediaId || (!isLoading && !entry), "/offline")
    useEntryTitle(entry?.media?.title?.userPreferred)

    if (isLoading) return <MediaEntryPageLoadingDisplay />
    if (!entry) return null
    return (
        <div data-offline-anime-entry-page>
            <OfflineEntryHeader type="anime" entry={entry} />
            <PageWrapper className="px-gutter pt-8 pb-16">
                <div
                    data-media={JSON.stringify(entry.media)}
                    data-anime-entry-list-data={JSON.stringify(entry.listData)}
                >
                    <LibraryEpisodeSection entry={entry} />
                </div>
            </PageWrapper>
        </div>
    )
}
