import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { type CSSProperties, type MouseEvent, useEffect, useLayoutEffect, useMemo, useRef } from "react"
import { isMobile } from "@/core/browser/browser-checks"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useMangaReaderZoomAndPan } from "../navigation/use-manga-reader-zoom-and-pan"
import { useMangaPageFit } from "../page-fit"
import { mangaReaderPageLeftKeyAtom, mangaReaderPageRightKeyAtom } from "../reader-keys"
import {
    mangaOverflowPageContainerWidthAtom,
    mangaPageGapAtom,
    mangaPageGapShadowAtom,
    mangaReadingDirectionAtom,
} from "../reader-settings"
import {
    findSpread,
    mangaReaderBarHiddenAtom,
    mangaReaderCurrentPageAtom,
    mangaReaderIsLastPageAtom,
    mangaReaderZoomAtom,
} from "../reader-view-state"
import { useMangaReadingMode } from "../reading-mode"
import { ChapterPage } from "./chapter-page"
import { findPageSize } from "./page-size"
import { fitIntoSpread } from "./picture-box"
import { useMangaReaderPagination } from "./use-manga-reader-pagination"
import { type ChapterViewProps, usePageUrls } from "./use-page-urls"
import { usePageKey, useScrollKeys } from "./use-scroll-keys"

type Side = "left" | "right"

/**
 * In percent of the view's width. Clicks left of `LEFT_PART` turn left, and clicks right of `RIGHT_PART` turn right.
 */
const LEFT_PART = 40
const RIGHT_PART = 60

const SPINE_SHADOW = "after:absolute after:inset-y-0 after:w-[3%] after:from-transparent after:to-gray-950/30"
/** Shadows for the first and second page of a pair. The first page is on the right in both reading directions. */
const SPINE_SHADOWS = [
    `${SPINE_SHADOW} after:left-0 after:bg-linear-to-l`,
    `${SPINE_SHADOW} after:right-0 after:bg-linear-to-r`,
]

/** Shows one page or two pages at a time. */
export function ChapterHorizontalReader({ pageContainer, pageUrls }: ChapterViewProps) {
    const view = useRef<HTMLDivElement>(null)
    /** The `scrollLeft` at which the pages were last centered. */
    const middle = useRef(0)
    const paginationMap = useMangaReaderPagination(pageContainer)
    const [currentPage, setCurrentPage] = useAtom(mangaReaderCurrentPageAtom)
    const spreadIndex = findSpread(paginationMap, currentPage)
    const [isBarHidden, setIsBarHidden] = useAtom(mangaReaderBarHiddenAtom)
    const setIsLastPage = useSetAtom(mangaReaderIsLastPageAtom)
    const direction = useAtomValue(mangaReadingDirectionAtom)
    const zoom = useAtomValue(mangaReaderZoomAtom)
    const [pageFit] = useMangaPageFit()
    const overflowWidth = useAtomValue(mangaOverflowPageContainerWidthAtom)
    const [readingMode] = useMangaReadingMode()
    const isDoublePage = readingMode === "double-page"
    const hasGap = useAtomValue(mangaPageGapAtom)
    const hasGapShadow = useAtomValue(mangaPageGapShadowAtom) && hasGap && !["cover", "true-size"].includes(pageFit)
    const { urls, mayLoadAll, handlePageLoad } = usePageUrls(pageContainer, pageUrls)

    const gap = isDoublePage && hasGap ? "0.5rem" : "0rem"
    const [fitPicture, fitPaired] = useMemo(() => {
        const layout = { pageFit, overflowWidth, isDoublePage, gap }
        return [fitIntoSpread(layout), fitIntoSpread({ ...layout, isPaired: true })]
    }, [pageFit, overflowWidth, isDoublePage, gap])
    const spread = paginationMap[spreadIndex] ?? []
    const neighbours = [paginationMap[spreadIndex - 1], paginationMap[spreadIndex + 1]].flat()
    const isLastSpread = spread.length > 0 && !paginationMap[spreadIndex + 1]

    useMangaReaderZoomAndPan(view)
    useScrollKeys(view)

    function turn(side: Side): void {
        const target = paginationMap[spreadIndex + ((side === "right") === (direction === "ltr") ? 1 : -1)]
        if (target?.[0] !== undefined) setCurrentPage(target[0])
    }
    usePageKey(view, useAtomValue(mangaReaderPageLeftKeyAtom), () => turn("left"))
    usePageKey(view, useAtomValue(mangaReaderPageRightKeyAtom), () => turn("right"))

    function handleClick({ clientX, currentTarget }: MouseEvent): void {
        const { left, width } = currentTarget.getBoundingClientRect()
        const place = (100 * (clientX - left)) / width
        if (place <= LEFT_PART) turn("left")
        else if (place >= RIGHT_PART) turn("right")
        else if (!isMobile()) setIsBarHidden(!isBarHidden)
    }

    function showMiddle(): void {
        if (!view.current) return
        view.current.scrollTo({ left: getWidthBeyond(view.current) / 2, behavior: "instant" })
        middle.current = view.current.scrollLeft
    }

    // Start at the top of new pages, and center them if they're wider than the view.
    // biome-ignore lint/correctness/useExhaustiveDependencies: must run when the pages or their size change
    useLayoutEffect(() => {
        view.current?.scrollTo({ top: 0, behavior: "instant" })
        showMiddle()
    }, [spreadIndex, pageContainer, fitPicture])

    const handleFinishedLoading = useLatestCallback((index: number) => {
        handlePageLoad(index)
        // Loading may have changed the page's width, so center the page again unless the user has scrolled.
        if (!view.current || !spread.includes(index)) return
        if (view.current.scrollLeft === Math.min(middle.current, getWidthBeyond(view.current))) showMiddle()
    })

    useEffect(() => setIsLastPage(isLastSpread), [setIsLastPage, isLastSpread])

    return (
        // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: keys also turn the pages
        <div
            ref={view}
            data-chapter-horizontal-reader
            // biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable with keys
            tabIndex={0}
            className={cn(
                "@container-[size] w-full select-none overflow-hidden outline-none",
                isBarHidden ? "h-dvh" : "h-[calc(100dvh-3rem)]",
                pageFit !== "contain" && "overflow-y-auto",
                (pageFit === "true-size" || zoom !== 1) && "overflow-auto",
            )}
            style={{ "--page-zoom": zoom } as CSSProperties}
            onClick={handleClick}
        >
            <div
                className="flex min-h-[calc(100cqh*max(1,var(--page-zoom)))] w-max min-w-[calc(100cqw*max(1,var(--page-zoom)))] flex-row-reverse items-center justify-center"
                style={{ gap: `calc(${gap} * var(--page-zoom))` }}
            >
                {urls.map((url, index) => (
                    <ChapterPage
                        key={pageContainer.pages?.[index]?.url}
                        index={index}
                        url={url}
                        mayLoad={mayLoadAll || spread.includes(index)}
                        isNear={neighbours.includes(index) || spread.includes(index)}
                        size={findPageSize(pageContainer, index)}
                        fitPicture={spread.length === 2 && spread.includes(index) ? fitPaired : fitPicture}
                        containerClass={cn(
                            !spread.includes(index) && "hidden",
                            hasGapShadow && spread.length === 2 && SPINE_SHADOWS[spread.indexOf(index)],
                        )}
                        onFinishedLoading={handleFinishedLoading}
                    />
                ))}
            </div>
        </div>
    )
}

const getWidthBeyond = ({ scrollWidth, clientWidth }: HTMLElement) => scrollWidth - clientWidth
