import { useGetMangaEntry } from "@/core/api/manga"
import { EntryPageFallback } from "@/entry/page/entry-page-fallback"
import { useEntryDocumentTitle, useOpenedMediaId } from "@/entry/page/use-opened-entry"
import { useMangaEntryDownloadData } from "@/manga/downloads/entry-download-data"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { OfflineChapters } from "./offline-chapters"
import { OfflineEntryHeader } from "./offline-entry-header"

export function OfflineMangaEntryPage() {
    const mediaId = useOpenedMediaId()
    const request = useGetMangaEntry(mediaId)
    const entry = request.data
    useMangaEntryDownloadData(mediaId)
    useEntryDocumentTitle(entry?.media?.title?.userPreferred)

    if (!entry) return <EntryPageFallback type="manga" mediaId={mediaId} request={request} home="/offline" />
    return (
        <div data-offline-manga-entry-page>
            <OfflineEntryHeader type="manga" entry={entry} />
            <PageWrapper className="space-y-stack px-gutter pt-8 pb-16">
                <h2 className="font-semibold text-2xl">Chapters</h2>
                <OfflineChapters key={entry.mediaId} entry={entry} />
            </PageWrapper>
        </div>
    )
}
