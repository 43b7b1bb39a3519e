import { Pagination, PaginationEllipsis, PaginationItem, PaginationTrigger } from "./pagination"

interface PageBarProps {
    page: number
    pageCount: number
    onChange: (page: number) => void
    className?: string
}

/** Shows buttons for the previous and next page, the first and last page, and the pages around the current one. */
export function PageBar({ page, pageCount, onChange, className }: PageBarProps) {
    return (
        <Pagination className={className}>
            <PaginationTrigger direction="previous" isDisabled={page <= 1} onClick={() => onChange(page - 1)} />
            {listShownPages(page, pageCount).map((shown) =>
                typeof shown === "number" ? (
                    <PaginationItem
                        key={shown}
                        value={shown}
                        data-selected={shown === page}
                        onClick={() => onChange(shown)}
                    />
                ) : (
                    <PaginationEllipsis key={shown} />
                ),
            )}
            <PaginationTrigger direction="next" isDisabled={page >= pageCount} onClick={() => onChange(page + 1)} />
        </Pagination>
    )
}

function listShownPages(page: number, pageCount: number): (number | "gap before" | "gap after")[] {
    if (pageCount <= 5) return Array.from({ length: pageCount }, (_, index) => index + 1)
    if (page <= 3) return [1, 2, 3, 4, "gap after", pageCount]
    if (page >= pageCount - 2) return [1, "gap before", pageCount - 3, pageCount - 2, pageCount - 1, pageCount]
    return [1, "gap before", page - 1, page, page + 1, "gap after", pageCount]
}
