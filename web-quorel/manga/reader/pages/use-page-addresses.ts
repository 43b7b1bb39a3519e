import { useEffect, useMemo, useState } from "react"
import type { PageContainer } from "@/core/records/manga"
import type { ChapterPageUrls } from "../use-chapter-page-url"
import { useChapterPageLoadTracker } from "./loaded-pages"

/** From then on a slow page shares the line with the others. */
const LONGEST_WAIT = 1500

export interface ChapterViewProps {
    pageContainer: PageContainer
    pageUrls: ChapterPageUrls
}

/** Where a chapter's pages are. All of them load, but first those that are being read. */
export function usePageAddresses(pageContainer: PageContainer, { isReady, getChapterPageUrl }: ChapterPageUrls) {
    const { loadedPages, handlePageLoad } = useChapterPageLoadTracker(pageContainer)
    const [lateContainer, setLateContainer] = useState<PageContainer>()
    const { pages, isDownloaded } = pageContainer

    useEffect(() => {
        const timer = setTimeout(() => setLateContainer(pageContainer), LONGEST_WAIT)
        return () => clearTimeout(timer)
    }, [pageContainer])

    const urls = useMemo(
        () =>
            (pages ?? []).map(({ url, headers }) =>
                isReady ? getChapterPageUrl(url ?? "", isDownloaded, headers) : undefined,
            ),
        [pages, isDownloaded, isReady, getChapterPageUrl],
    )
    return { urls, mayLoadAll: lateContainer === pageContainer || loadedPages.length > 0, handlePageLoad }
}
