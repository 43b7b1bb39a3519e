import { useAtom, useAtomValue } from "jotai"
import { type CSSProperties, useCallback, useMemo, useRef } from "react"
import { isMobile } from "@/core/browser/browser-checks"
import { cn } from "@/ui/foundation/class-names"
import { useMangaReaderZoomAndPan } from "../navigation/use-manga-reader-zoom-and-pan"
import { useMangaPageFit } from "../page-fit"
import { mangaReaderPageLeftKeyAtom, mangaReaderPageRightKeyAtom } from "../reader-keys"
import { mangaOverflowPageContainerWidthAtom, mangaPageGapAtom, mangaPageStretchAtom } from "../reader-settings"
import { mangaReaderBarHiddenAtom, mangaReaderCurrentPageAtom, mangaReaderZoomAtom } from "../reader-view-state"
import { ChapterPage } from "./chapter-page"
import { findPageSize } from "./page-size"
import { fitIntoStrip } from "./picture-box"
import { useMangaReaderPagination } from "./use-manga-reader-pagination"
import { type ChapterViewProps, usePageUrls } from "./use-page-urls"
import { usePageKey, useScrollKeys } from "./use-scroll-keys"
import { useStripPosition } from "./use-strip-position"

/** Shows all pages in one column. */
export function ChapterVerticalReader({ pageContainer, pageUrls }: ChapterViewProps) {
    const view = useRef<HTMLDivElement>(null)
    const [isBarHidden, setIsBarHidden] = useAtom(mangaReaderBarHiddenAtom)
    const currentPage = useAtomValue(mangaReaderCurrentPageAtom)
    const zoom = useAtomValue(mangaReaderZoomAtom)
    const [pageFit] = useMangaPageFit()
    const pageStretch = useAtomValue(mangaPageStretchAtom)
    const overflowWidth = useAtomValue(mangaOverflowPageContainerWidthAtom)
    const hasGap = useAtomValue(mangaPageGapAtom)
    const { urls, mayLoadAll, handlePageLoad } = usePageUrls(pageContainer, pageUrls)
    const fitPicture = useMemo(
        () => fitIntoStrip({ pageFit, pageStretch, overflowWidth }),
        [pageFit, pageStretch, overflowWidth],
    )

    useMangaReaderPagination(pageContainer)
    useMangaReaderZoomAndPan(view)
    useScrollKeys(view)
    const { handleLoad, turn } = useStripPosition(view, pageContainer)

    const handleFinishedLoading = useCallback(
        (index: number) => {
            handleLoad()
            handlePageLoad(index)
        },
        [handleLoad, handlePageLoad],
    )

    usePageKey(view, useAtomValue(mangaReaderPageLeftKeyAtom), () => turn(-1))
    usePageKey(view, useAtomValue(mangaReaderPageRightKeyAtom), () => turn(1))

    return (
        // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: a key also toggles the bar
        <div
            ref={view}
            data-chapter-vertical-reader
            // biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable with keys
            tabIndex={0}
            className={cn(
                "@container-[size] w-full select-none overflow-y-auto overflow-x-hidden outline-none [overflow-anchor:none]",
                isBarHidden ? "h-dvh" : "h-[calc(100dvh-3rem)]",
                zoom !== 1 && "overflow-x-auto",
                isMobile() && "[scrollbar-width:none]",
            )}
            style={{ "--page-zoom": zoom } as CSSProperties}
            onClick={() => !isMobile() && setIsBarHidden(!isBarHidden)}
        >
            <div
                className={cn(
                    "flex w-max min-w-[calc(100cqw*max(1,var(--page-zoom)))] flex-col items-center",
                    hasGap && "gap-[calc(1rem*var(--page-zoom))]",
                )}
            >
                {urls.map((url, index) => (
                    <ChapterPage
                        key={pageContainer.pages?.[index]?.url}
                        index={index}
                        url={url}
                        mayLoad={mayLoadAll || index === currentPage}
                        isNear={Math.abs(index - currentPage) <= 1}
                        size={findPageSize(pageContainer, index)}
                        fitPicture={fitPicture}
                        onFinishedLoading={handleFinishedLoading}
                    />
                ))}
            </div>
        </div>
    )
}
