import type { ReactNode } from "react"
import { PageBar } from "@/ui/data-grid/page-bar"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { EpisodeListGrid } from "./episode-list-grid"

export interface EpisodeListPaginatedGridProps {
    length: number
    renderItem: (index: number) => ReactNode
    itemsPerPage?: number
    minLengthBeforePagination?: number
    /** The page that contains this item opens first. Items are counted from 1. */
    shouldDefaultToPageWithEpisode?: number
    maxCol?: number
}

export function EpisodeListPaginatedGrid({
    length,
    renderItem,
    itemsPerPage = 24,
    minLengthBeforePagination = 29,
    shouldDefaultToPageWithEpisode: target,
    maxCol,
}: EpisodeListPaginatedGridProps) {
    const pageLength = length >= minLengthBeforePagination ? itemsPerPage : length
    const pageCount = Math.ceil(length / pageLength)
    const [chosenPage, choosePage] = useResettingState<number | undefined>(target, undefined)
    if (length === 0) return null

    // The list may have become shorter since the user chose the page.
    const page = Math.min(chosenPage ?? getPageOf(target, pageLength, pageCount), pageCount)
    const start = (page - 1) * pageLength
    const indexes = Array.from({ length: Math.min(pageLength, length - start) }, (_, offset) => start + offset)
    return (
        <div className="space-y-6">
            <EpisodeListGrid maxCol={maxCol}>{indexes.map(renderItem)}</EpisodeListGrid>
            {pageCount > 1 && (
                <PageBar className="justify-center" page={page} pageCount={pageCount} onChange={choosePage} />
            )}
        </div>
    )
}

/** Returns the number of the page that contains the item at this position. Pages and positions are counted from 1. */
function getPageOf(place: number | undefined, pageLength: number, pageCount: number): number {
    if (!place) return 1
    return Math.min(Math.max(Math.ceil(place / pageLength), 1), Math.max(pageCount, 1))
}
