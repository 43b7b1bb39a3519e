import { ChevronDown } from "lucide-react"
import { type MouseEvent, memo, useEffect, useRef } from "react"
import type { MangaMedia } from "@/core/records/manga"
import { MediaCardLazyGrid } from "@/entry/cards/media-card-lazy-grid"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import type { AdvancedSearchFilters } from "./advanced-search-filters"
import { useAdvancedSearchList } from "./use-advanced-search-list"

export const AdvancedSearchList = memo(function AdvancedSearchList({ filters }: { filters: AdvancedSearchFilters }) {
    const { media, isLoading, hasFailed, hasNextPage, loadNextPage, retry } = useAdvancedSearchList(filters)
    const focusFirstNewCard = useFocusFirstNewCard(media)
    if (isLoading) return <LoadingSpinner />
    if (hasFailed) return <LuffyError reset={retry}>The search could not be completed.</LuffyError>
    return (
        <>
            <MediaCardLazyGrid itemCount={media.length}>
                {media.map((found) => (
                    <MediaEntryCard key={found.id} media={found} type={filters.type} showLibraryBadge showTrailer />
                ))}
            </MediaCardLazyGrid>
            {media.length > 0 && hasNextPage && (
                // Excluded from scroll anchoring. Otherwise the view would follow this button down when the next page
                // is added above it.
                <div data-advanced-search-list-load-more-container className="pt-8 [overflow-anchor:none]">
                    <button
                        type="button"
                        onClick={(click) => {
                            focusFirstNewCard(click)
                            loadNextPage()
                        }}
                        className="flex w-full cursor-pointer flex-col items-center gap-1 rounded-xl py-6 font-semibold text-muted-highlight transition-colors focus-ring hover:bg-subtle hover:text-foreground active:bg-subtle-highlight"
                    >
                        <ChevronDown className="size-10" />
                        Load more
                    </button>
                </div>
            )}
        </>
    )
})

/**
 * Returns a click handler for the button that loads the next page. If the button was pressed by keyboard, the first new
 * card receives the focus. Otherwise the focus would stay below all cards.
 */
function useFocusFirstNewCard(media: MangaMedia[]): (click: MouseEvent) => void {
    const awaitedIndex = useRef<number>(undefined)
    useEffect(() => {
        const awaited = media[awaitedIndex.current ?? media.length]
        if (!awaited) return
        awaitedIndex.current = undefined
        const link = `[data-search-page-list] [data-media-id="${awaited.id}"] a`
        // Wait a frame, because a long grid measures its rows before it renders the visible cards.
        requestAnimationFrame(() => document.querySelector<HTMLElement>(link)?.focus())
    }, [media])
    return ({ detail }) => {
        const isByKeyboard = detail === 0
        awaitedIndex.current = isByKeyboard ? media.length : undefined
    }
}
