import { useGetMangaEntry } from "@/core/api/manga"
import { getEntryType } from "@/core/navigation/entry-address"
import { usePathname, useSearchParams } from "@/core/navigation/router"
import { MediaEntryPageLoadingDisplay } from "@/ui/layout/media-entry-page-loading-display"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { useMangaEntryDownloadData } from "../downloads/entry-download-data"
import { MangaChapterList } from "./chapters/manga-chapter-list"

/** One manga, and its chapters from any source. */
export function MangaEntryPage() {
    const mediaId = useOpenedMediaId()
    const { data: entry, isLoading } = useGetMangaEntry(mediaId)
    const { downloadData, downloadDataLoading } = useMangaEntryDownloadData(mediaId)

    if (isLoading) return <MediaEntryPageLoadingDisplay />
    if (!entry) return null
    return (
        <PageWrapper className="space-y-section px-gutter pt-4 pb-16">
            <MangaChapterList
                key={mediaId}
                mediaId={String(mediaId)}
                entry={entry}
                downloadData={downloadData}
                downloadDataLoading={downloadDataLoading}
            />
        </PageWrapper>
    )
}

/** While another page fades in, this one still stands, and the address is no longer its own. */
function useOpenedMediaId(): number | undefined {
    const isOwnAddress = getEntryType(usePathname()) === "manga"
    const id = Number(useSearchParams().get("id"))
    return isOwnAddress && id ? id : undefined
}
