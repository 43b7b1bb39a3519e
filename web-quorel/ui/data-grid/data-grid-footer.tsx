/*
 * Renders the bar below the rows of a grid: buttons to move between pages, the position such as
 * "Page 1 / 3", a field to jump to a page, and a choice of page size. State is read from `grid`,
 * and changes go through `grid.table`; the bar itself keeps no state. The table counts pages from
 * zero while users see them counted from one, so the conversion happens here in both directions.
 */
import { startTransition } from "react"
import { useGridTexts } from "@/ui/data-grid/data-grid-language"
import { DATA_GRID_STYLES, type DataGridClasses } from "@/ui/data-grid/data-grid-styles"
import type { DataGridRecord } from "@/ui/data-grid/grid-table"
import { Pagination, PaginationTrigger } from "@/ui/data-grid/pagination"
import type { DataGridApi } from "@/ui/data-grid/use-data-grid"
import { NumberInput } from "@/ui/fields/number-input"
import { Select } from "@/ui/fields/select"
import { cn } from "@/ui/foundation/class-names"

interface DataGridFooterProps<Item extends DataGridRecord> {
    grid: DataGridApi<Item>
    classes: DataGridClasses
}

export function DataGridFooter<Item extends DataGridRecord>({ grid, classes }: DataGridFooterProps<Item>) {
    const text = useGridTexts()
    // `pageCount` comes from the grid and isn't derived from the rows here, because with
    // pagination by the server the data holds a single page. For 42 rows in pages of 10 it is 5.
    const { table, pageCount, isBusy } = grid
    // Can exceed `pageCount` for a while: if the data shrinks from 12 to 7 records during loading,
    // page 3 of 2 is shown until loading ends.
    const page = grid.pagination.pageIndex + 1
    // A busy grid disables the buttons in both directions, whatever the position. Without rows
    // neither direction is possible, so all four buttons are disabled then too.
    const isAtStart = isBusy || !table.getCanPreviousPage()
    const isAtEnd = isBusy || !table.getCanNextPage()
    return (
        <div className={cn(DATA_GRID_STYLES.footer(), classes.footerClass)}>
            <Pagination>
                <PaginationTrigger
                    direction="previous"
                    isChevrons
                    aria-label={text("first-page")}
                    disabled={isAtStart}
                    onClick={() => table.setPageIndex(0)}
                />
                <PaginationTrigger
                    direction="previous"
                    aria-label={text("previous-page")}
                    disabled={isAtStart}
                    onClick={() => table.previousPage()}
                />
                <PaginationTrigger
                    direction="next"
                    aria-label={text("next-page")}
                    disabled={isAtEnd}
                    onClick={() => table.nextPage()}
                />
                <PaginationTrigger
                    direction="next"
                    isChevrons
                    aria-label={text("last-page")}
                    disabled={isAtEnd}
                    onClick={() => table.setPageIndex(pageCount - 1)}
                />
            </Pagination>
            {pageCount > 0 && (
                <div
                    className={cn(
                        DATA_GRID_STYLES.footerPageDisplayContainer(),
                        classes.footerPageDisplayContainerClass,
                    )}
                >
                    {text("page")}{" "}
                    <strong className="text-foreground">
                        {page} / {pageCount}
                    </strong>
                </div>
            )}
            {grid.data.length > 0 && (
                <div
                    className={cn(
                        DATA_GRID_STYLES.footerPaginationInputContainer(),
                        classes.footerPaginationInputContainerClass,
                    )}
                >
                    <NumberInput
                        size="sm"
                        fieldClass="w-12"
                        className="px-1 text-center"
                        hideControls
                        min={1}
                        aria-label={text("page-number")}
                        value={page}
                        onValueChange={(wanted) => {
                            // Numbers past the last page are ignored: with 3 pages, typing 7
                            // changes nothing, while 2 opens index 1. The transition marks the
                            // table update as not urgent, so the field stays responsive while the
                            // new rows render.
                            if (wanted <= pageCount) startTransition(() => table.setPageIndex(wanted - 1))
                        }}
                    />
                    <PageSizeSelect grid={grid} />
                </div>
            )}
        </div>
    )
}

const PAGE_SIZES = [5, 10, 20, 30, 40, 50]

function PageSizeSelect<Item extends DataGridRecord>({ grid }: { grid: DataGridApi<Item> }) {
    const text = useGridTexts()
    const { pageSize } = grid.pagination
    // Puts the current size first and drops it from the rest, so the selected value is always
    // among the options and never listed twice. A size of 20 gives 20, 5, 10, 30, 40, 50, and a
    // custom 15 gives 15 followed by the six standard sizes. The select works with strings, hence
    // the conversion here and back in its handler.
    const sizes = [pageSize, ...PAGE_SIZES.filter((size) => size !== pageSize)].map(String)
    return (
        <Select
            size="sm"
            fieldClass="w-fit"
            aria-label={text("page-size")}
            options={sizes.map((size) => ({ value: size, label: size }))}
            value={String(pageSize)}
            disabled={grid.isBusy}
            onValueChange={(size) => grid.table.setPageSize(Number(size))}
        />
    )
}
