import { useGetMangaEntry, useGetMangaEntryDetails } from "@/core/api/manga"
import { MediaEntryCharactersSection } from "@/entry/media/media-entry-characters-section"
import { EntryPageFallback } from "@/entry/page/entry-page-fallback"
import { useEntryDocumentTitle, useOpenedMediaId } from "@/entry/page/use-opened-entry"
import { PluginWebviewSlot } from "@/extensions/places"
import { useHasPainted } from "@/ui/foundation/use-has-painted"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { useMangaEntryDownloadData } from "../downloads/entry-download-data"
import { MangaChapterList } from "./chapters/manga-chapter-list"
import { MangaEntryMetaSection } from "./manga-entry-meta-section"
import { MangaRecommendations } from "./manga-recommendations"

const BELOW = { opacity: 0, y: 15 }
const RISE = { initial: BELOW, exit: BELOW, transition: { damping: 24, stiffness: 180 } }

export function MangaEntryPage() {
    const mediaId = useOpenedMediaId()
    const request = useGetMangaEntry(mediaId)
    const entry = request.data
    const { data: details, isLoading: detailsLoading } = useGetMangaEntryDetails(mediaId)
    const { downloadData, downloadDataLoading } = useMangaEntryDownloadData(mediaId)
    const isHeaderDrawn = useHasPainted(entry?.mediaId)
    useEntryDocumentTitle(entry?.media?.title?.userPreferred)

    if (!entry) return <EntryPageFallback type="manga" mediaId={mediaId} request={request} />
    return (
        <div
            data-manga-entry-page
            data-media={JSON.stringify(entry.media)}
            data-manga-entry-list-data={JSON.stringify(entry.listData)}
        >
            <MangaEntryMetaSection
                key={entry.mediaId}
                entry={entry}
                details={details}
                detailsLoading={detailsLoading}
            />
            <div data-manga-entry-page-content-container>
                {isHeaderDrawn && (
                    <PageWrapper
                        key={entry.mediaId}
                        {...RISE}
                        data-manga-entry-page-content
                        className="space-y-section px-gutter pt-8 pb-16"
                    >
                        <div
                            data-manga-entry-page-grid
                            className="grid grid-cols-1 gap-x-8 gap-y-section xl:grid-cols-[minmax(0,1fr)_480px] 2xl:grid-cols-[minmax(0,1fr)_650px]"
                        >
                            <MangaChapterList
                                mediaId={String(entry.mediaId)}
                                entry={entry}
                                details={details}
                                downloadData={downloadData}
                                downloadDataLoading={downloadDataLoading}
                            />
                            <div data-manga-entry-page-characters-section-container className="min-w-0">
                                <MediaEntryCharactersSection details={details} isMangaPage loading={detailsLoading} />
                            </div>
                        </div>
                        <PluginWebviewSlot slot="after-manga-entry-chapter-list" />
                        <MangaRecommendations entry={entry} details={details} loading={detailsLoading} />
                        <PluginWebviewSlot slot="manga-entry-screen-bottom" />
                    </PageWrapper>
                )}
            </div>
        </div>
    )
}
