import type { ReactNode } from "react"
import { Pagination, PaginationEllipsis, PaginationItem, PaginationTrigger } from "@/ui/data-grid/pagination"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { EpisodeListGrid } from "./episode-list-grid"
import { getPageOf, getShownPages } from "./episode-pages"

export interface EpisodeListPaginatedGridProps {
    length: number
    renderItem: (index: number) => ReactNode
    itemsPerPage?: number
    minLengthBeforePagination?: number
    /** The item, counted from 1, whose page opens first. */
    shouldDefaultToPageWithEpisode?: number
    maxCol?: number
}

/** A long list of episodes, of which one page at a time is there. */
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
    const [chosenPage, choosePage] = useStatePer<number | undefined>(target, undefined)
    if (length === 0) return null

    // Episodes may have gone since the page was chosen.
    const page = Math.min(chosenPage ?? getPageOf(target, pageLength, pageCount), pageCount)
    const start = (page - 1) * pageLength
    const indexes = Array.from({ length: Math.min(pageLength, length - start) }, (_, offset) => start + offset)
    return (
        <div className="space-y-6">
            <EpisodeListGrid maxCol={maxCol}>{indexes.map(renderItem)}</EpisodeListGrid>
            {pageCount > 1 && (
                <Pagination className="justify-center">
                    <PaginationTrigger
                        direction="previous"
                        data-disabled={page === 1}
                        onClick={() => choosePage(page - 1)}
                    />
                    {getShownPages(page, pageCount).map((shown) =>
                        typeof shown === "number" ? (
                            <PaginationItem
                                key={shown}
                                value={shown}
                                data-selected={shown === page}
                                onClick={() => choosePage(shown)}
                            />
                        ) : (
                            <PaginationEllipsis key={shown} />
                        ),
                    )}
                    <PaginationTrigger
                        direction="next"
                        data-disabled={page === pageCount}
                        onClick={() => choosePage(page + 1)}
                    />
                </Pagination>
            )}
        </div>
    )
}
