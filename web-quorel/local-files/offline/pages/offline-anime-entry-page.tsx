import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { LibraryEpisodeSection } from "@/entry/library-view/library-episode-section"
import { EntryPageFallback } from "@/entry/page/entry-page-fallback"
import { useEntryDocumentTitle, useOpenedMediaId } from "@/entry/page/use-opened-entry"
import { usePlayNextUntilPageEnds } from "@/playback/start/use-play-next"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { OfflineEntryHeader } from "./offline-entry-header"

export function OfflineAnimeEntryPage() {
    const mediaId = useOpenedMediaId()
    const request = useGetAnimeEntry(mediaId)
    const entry = request.data
    usePlayNextUntilPageEnds(mediaId)
    useEntryDocumentTitle(entry?.media?.title?.userPreferred)

    if (!entry) return <EntryPageFallback type="anime" mediaId={mediaId} request={request} home="/offline" />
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
