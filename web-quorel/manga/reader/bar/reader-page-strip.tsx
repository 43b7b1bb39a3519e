import { useAtomValue } from "jotai"
import type { PageContainer } from "@/core/records/manga"
import { cn } from "@/ui/foundation/class-names"
import { useChapterPageLoadTracker } from "../pages/loaded-pages"
import { mangaReaderProgressBarAtom } from "../reader-settings"
import { mangaReaderBarHiddenAtom, mangaReaderCurrentPageAtom } from "../reader-view-state"
import { useGoToPage } from "./use-go-to-page"

/** A row of buttons above the bar, one for each page. Hidden until all pages have loaded. */
export function ReaderPageStrip({ pageContainer }: { pageContainer: PageContainer }) {
    const isWanted = useAtomValue(mangaReaderProgressBarAtom)
    const isBarHidden = useAtomValue(mangaReaderBarHiddenAtom)
    const currentPage = useAtomValue(mangaReaderCurrentPageAtom)
    const { allPagesLoaded } = useChapterPageLoadTracker(pageContainer)
    const goToPage = useGoToPage()
    if (!isWanted || !allPagesLoaded) return null

    return (
        <nav
            aria-label="Pages"
            className={cn(
                "group/strip absolute inset-x-0 z-10 hidden h-3 items-end gap-0.5 transition-[bottom] hover:h-8 lg:flex",
                isBarHidden ? "bottom-0" : "bottom-12",
            )}
        >
            {pageContainer.pages?.map(({ index }, position) => {
                const isCurrent = position === currentPage
                return (
                    <button
                        key={index}
                        type="button"
                        aria-label={`Page ${position + 1}`}
                        aria-current={isCurrent ? "page" : undefined}
                        onClick={({ detail, currentTarget }) => {
                            // After a mouse click, remove focus so that the keys control the pages.
                            if (detail > 0) currentTarget.blur()
                            goToPage(position)
                        }}
                        className={cn(
                            "h-1.5 min-w-0 flex-1 cursor-pointer overflow-hidden rounded-2xs bg-gray-800 text-transparent text-xs tabular-nums transition-all focus-ring hover:bg-gray-600 group-hover/strip:h-6 group-hover/strip:text-white",
                            position < currentPage && "bg-gray-500",
                            isCurrent && "h-6 min-w-8 bg-brand-500 text-white",
                        )}
                    >
                        {position + 1}
                    </button>
                )
            })}
        </nav>
    )
}
