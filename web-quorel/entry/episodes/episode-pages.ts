/** The page, from 1, that holds the item at this place, counted from 1. */
export function getPageOf(place: number | undefined, pageLength: number, pageCount: number): number {
    if (!place) return 1
    return Math.min(Math.max(Math.ceil(place / pageLength), 1), Math.max(pageCount, 1))
}

type Gap = "gap before" | "gap after"

/** The pages that a bar shows: the first, the last, those around the current one, and gaps between them. */
export function getShownPages(page: number, pageCount: number): (number | Gap)[] {
    if (pageCount <= 5) return Array.from({ length: pageCount }, (_, index) => index + 1)
    if (page <= 3) return [1, 2, 3, 4, "gap after", pageCount]
    if (page >= pageCount - 2) return [1, "gap before", pageCount - 3, pageCount - 2, pageCount - 1, pageCount]
    return [1, "gap before", page - 1, page, page + 1, "gap after", pageCount]
}
