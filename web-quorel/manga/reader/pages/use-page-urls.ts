import { useEffect, useMemo, useState } from "react"
import type { PageContainer } from "@/core/records/manga"
import type { ChapterPageUrls } from "../use-chapter-page-url"
import { useChapterPageLoadTracker } from "./loaded-pages"

/** Time in ms after which all pages of a chapter may load, even if no current page has loaded yet. */
const LONGEST_WAIT = 1500

export interface ChapterViewProps {
    pageContainer: PageContainer
    pageUrls: ChapterPageUrls
}

/** Returns the URLs of a chapter's pages, and whether pages other than the current ones may load. */
export function usePageUrls(pageContainer: PageContainer, { isReady, getChapterPageUrl }: ChapterPageUrls) {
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
