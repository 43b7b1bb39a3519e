import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { PanelBottomOpen } from "lucide-react"
import { useEffect } from "react"
import { useGetMangaEntryPages } from "@/core/api/manga-chapters"
import { toast } from "@/core/browser/toast"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import type { PageContainer } from "@/core/records/manga"
import { IconButton } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { cn } from "@/ui/foundation/class-names"
import { MangaReaderBar } from "./bar/manga-reader-bar"
import { parseChapterNumber } from "./chapter-numbers"
import type { ChapterReaderDrawerProps } from "./chapter-reader-drawer"
import type { MangaReaderChapter } from "./current-chapter"
import { ChapterReaderFlashMessage } from "./navigation/chapter-reader-flash-message"
import { useChapterReaderNavigation } from "./navigation/use-chapter-reader-navigation"
import { useChapterReaderShortcuts } from "./navigation/use-chapter-reader-shortcuts"
import { ChapterHorizontalReader } from "./pages/chapter-horizontal-reader"
import { ChapterVerticalReader } from "./pages/chapter-vertical-reader"
import { useIsPageLoaded } from "./pages/loaded-pages"
import type { ChapterViewProps } from "./pages/use-page-urls"
import { mangaReaderChapterLeftKeyAtom, mangaReaderChapterRightKeyAtom } from "./reader-keys"
import { mangaReadingDirectionAtom } from "./reader-settings"
import { mangaReaderBarHiddenAtom, mangaReaderIsLastPageAtom, sourcesWithoutPageSizesAtom } from "./reader-view-state"
import { useMangaReadingMode } from "./reading-mode"
import { UpdateProgressButton } from "./update-progress-button"
import { useChapterPageUrl } from "./use-chapter-page-url"
import { useCloseReaderCommand } from "./use-close-reader-command"
import { useIsPointerIdle } from "./use-is-pointer-idle"
import { useReadingPosition } from "./use-reading-position"
import { useReadingProgress } from "./use-reading-progress"

interface ChapterReaderProps extends ChapterReaderDrawerProps {
    chapter: MangaReaderChapter
}

export function ChapterReader({ entry, chapterContainer, chapterIdToNumbersMap, chapter }: ChapterReaderProps) {
    const { provider, chapterId, chapterNumber } = chapter
    const [readingMode] = useMangaReadingMode()
    const [isBarHidden, setBarHidden] = useAtom(mangaReaderBarHiddenAtom)
    const navigation = useChapterReaderNavigation(entry.mediaId, chapterContainer)
    const { data, isFetching, isLoadingError, refetch } = useGetMangaEntryPages({
        mediaId: entry.media?.id,
        provider,
        chapterId,
        doublePage: readingMode === "double-page",
    })
    // A source may list a chapter but have no pages for it.
    const pageContainer = data?.pages?.length ? data : undefined
    const hasFailed = isLoadingError || (data !== undefined && !pageContainer)
    useMissingPageSizes(pageContainer, provider)
    const pageUrls = useChapterPageUrl(chapterId)

    const pageCount = pageContainer?.pages?.length ?? 0
    const isPlaced = useReadingPosition(chapter, pageCount)
    const isLastPageLoaded = useIsPageLoaded(pageCount - 1)
    const isAtEnd = useAtomValue(mangaReaderIsLastPageAtom) && isPlaced && !!pageContainer
    const progress = useReadingProgress({
        entry,
        chapter,
        // The map lacks downloaded chapters that the source doesn't list.
        chapterNumber: chapterIdToNumbersMap.get(chapterId) ?? parseChapterNumber(chapterNumber),
        isChapterRead: isAtEnd && isLastPageLoaded,
        goToNextChapter: () => navigation.goToChapter("next"),
    })

    useChapterReaderShortcuts()
    useKeyBinding("u", progress.updateAndGoOn)
    useKeyBinding("b", () => setBarHidden((isHidden) => !isHidden))
    // Must come after the fixed keys, so that keys assigned by the user take precedence.
    useChapterKeys(navigation.goToChapter)
    useCloseReaderCommand()
    const isPointerResting = useIsPointerIdle()

    return (
        <>
            {isAtEnd && progress.isDue && (
                <UpdateProgressButton
                    chapterNumber={chapterIdToNumbersMap.get(chapterId) ?? parseChapterNumber(chapterNumber)}
                    totalChapters={entry.media?.chapters}
                    isBarHidden={isBarHidden}
                    loading={progress.isUpdating}
                    onClick={progress.updateAndGoOn}
                />
            )}
            {isBarHidden && (
                <IconButton
                    aria-label="Show bar"
                    intent="gray"
                    rounded
                    icon={<PanelBottomOpen />}
                    className="absolute right-3 bottom-3 z-20 opacity-40 transition-opacity focus-visible:opacity-100 hover:opacity-100 lg:opacity-0 no-hover:opacity-40"
                    onClick={() => setBarHidden(false)}
                />
            )}
            <MangaReaderBar {...navigation} pageContainer={pageContainer} entry={entry} />
            <div
                className={cn(
                    "relative w-full overflow-hidden",
                    isBarHidden ? "h-dvh" : "h-[calc(100dvh-3rem)]",
                    isPointerResting && pageContainer && "cursor-none **:cursor-none!",
                )}
            >
                <ChapterReaderFlashMessage />
                {hasFailed && !isFetching ? (
                    <LuffyError title="Failed to load pages" reset={() => void refetch()}>
                        <p>An error occurred while trying to load pages for this chapter.</p>
                        <p>Reload the page, reload sources or change the source.</p>
                    </LuffyError>
                ) : pageContainer ? (
                    isPlaced && <Pages key={chapterId} pageContainer={pageContainer} pageUrls={pageUrls} />
                ) : (
                    <LoadingSpinner containerClass="h-full" />
                )}
            </div>
        </>
    )
}

function Pages(view: ChapterViewProps) {
    const [readingMode] = useMangaReadingMode()
    const Reader = readingMode === "long-strip" ? ChapterVerticalReader : ChapterHorizontalReader
    return (
        <>
            <Reader {...view} />
            {/* A focus ring on top of the pages, because the pages would cover the view's own focus ring. */}
            <div className="pointer-events-none absolute inset-0 hidden border border-background inset-ring-1 inset-ring-white/40 [[data-tabbed]+&]:block" />
        </>
    )
}

/** Switches to single pages if the source provides no page sizes, because pages can't be paired without them. */
function useMissingPageSizes(pageContainer: PageContainer | undefined, provider: string): void {
    const setSourcesWithoutSizes = useSetAtom(sourcesWithoutPageSizesAtom)
    const [readingMode] = useMangaReadingMode()
    useEffect(() => {
        if (readingMode !== "double-page" || !pageContainer) return
        if (Object.keys(pageContainer.pageDimensions ?? {}).length > 0) return
        toast.error("Could not get page dimensions from this provider. Switching to paged mode.")
        setSourcesWithoutSizes((sources) => [...sources, provider])
    }, [readingMode, pageContainer, provider, setSourcesWithoutSizes])
}

function useChapterKeys(goToChapter: (which: "previous" | "next") => void): void {
    const isRightToLeft = useAtomValue(mangaReadingDirectionAtom) === "rtl"
    useKeyBinding(useAtomValue(mangaReaderChapterLeftKeyAtom), () => goToChapter(isRightToLeft ? "next" : "previous"))
    useKeyBinding(useAtomValue(mangaReaderChapterRightKeyAtom), () => goToChapter(isRightToLeft ? "previous" : "next"))
}
