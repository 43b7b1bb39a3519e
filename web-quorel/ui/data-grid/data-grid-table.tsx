/*
 * Renders the table of a grid together with what stands in for missing rows. Header groups and
 * displayed rows come from `grid`, and the cells are left to the header and body cell components.
 * Two facts, whether the grid is busy and whether it has rows, decide what is shown besides the
 * table. The scrolling container is also the element handed to the hook for responsive columns.
 */
import { useRef } from "react"
import { DataGridBodyCell } from "@/ui/data-grid/data-grid-body-cell"
import { DataGridHeaderCell } from "@/ui/data-grid/data-grid-header-cell"
import { useGridTexts } from "@/ui/data-grid/data-grid-language"
import { DATA_GRID_STYLES, type DataGridClasses } from "@/ui/data-grid/data-grid-styles"
import type { DataGridRecord } from "@/ui/data-grid/grid-table"
import type { DataGridApi } from "@/ui/data-grid/use-data-grid"
import type { DataGridEditing } from "@/ui/data-grid/use-data-grid-editing"
import { useDataGridResponsiveColumns } from "@/ui/data-grid/use-data-grid-responsive-columns"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"

interface DataGridTableProps<Item extends DataGridRecord> {
    grid: DataGridApi<Item>
    editing: DataGridEditing<Item>
    classes: DataGridClasses
}

/**
 * The props are kept as one object because they are spread into the body cells, which need
 * `editing` as well as `grid` and `classes`. Selection takes the first column when it is enabled;
 * `enableRowSelection` may also be a function that decides per row, so it is converted to a
 * boolean for the cells.
 */
export function DataGridTable<Item extends DataGridRecord>(props: DataGridTableProps<Item>) {
    const { grid, classes } = props
    const container = useRef<HTMLDivElement>(null)
    useDataGridResponsiveColumns(grid, container)
    // Separates the states below the table. Busy with rows puts an overlay on the old rows, busy
    // without rows shows skeletons, and idle without rows shows the picture. Idle with rows adds
    // nothing.
    const hasRows = grid.displayedRows.length > 0
    return (
        <div
            ref={container}
            aria-busy={grid.isBusy}
            className={cn(DATA_GRID_STYLES.tableContainer(), classes.tableContainerClass)}
        >
            <table className={cn(DATA_GRID_STYLES.table(), classes.tableClass)}>
                <thead className={cn(DATA_GRID_STYLES.tableHead(), classes.tableHeadClass)}>
                    {grid.table.getHeaderGroups().map((group) => (
                        <tr key={group.id}>
                            {group.headers.map((header, index) => (
                                <DataGridHeaderCell
                                    key={header.id}
                                    header={header}
                                    isSelectionColumn={Boolean(grid.enableRowSelection) && index === 0}
                                    classes={classes}
                                />
                            ))}
                        </tr>
                    ))}
                </thead>
                <tbody className={cn(DATA_GRID_STYLES.tableBody(), classes.tableBodyClass)}>
                    {grid.displayedRows.map((row) => (
                        <tr key={row.id} className={cn(DATA_GRID_STYLES.tr(), classes.trClass)}>
                            {row.getVisibleCells().map((cell, index) => (
                                <DataGridBodyCell
                                    key={cell.id}
                                    {...props}
                                    cell={cell}
                                    isSelectionColumn={Boolean(grid.enableRowSelection) && index === 0}
                                />
                            ))}
                        </tr>
                    ))}
                </tbody>
            </table>
            {grid.isBusy && hasRows && <LoadingOverlay className="backdrop-blur-[2px]" />}
            {grid.isBusy && !hasRows && <LoadingRows />}
            {!grid.isBusy && !hasRows && <NoRows isFiltered={grid.columnFilters.length > 0} />}
        </div>
    )
}

/**
 * The placeholders have the same height class as the table's cells, `h-12`, so the layout shifts
 * little when rows arrive.
 */
function LoadingRows() {
    return [1, 2, 3, 4, 5].map((row) => (
        <Skeleton key={row} className="h-12 rounded-none border-background border-b-2" />
    ))
}

/**
 * `isFiltered` reflects column filters only. An empty result of the search field alone shows the
 * picture without the message.
 */
function NoRows({ isFiltered }: { isFiltered: boolean }) {
    const text = useGridTexts()
    return (
        <div className="flex flex-col items-center gap-3 py-10 text-center text-muted text-sm">
            <EmptyListPicture name={text("no-rows")} />
            {isFiltered && <p>{text("no-matching-result")}</p>}
        </div>
    )
}

/**
 * Draws a list of three lines with a cross on a red disc. Each `y` is the middle of a line: for
 * 32, the box spans 28 to 36 and the bar 29.5 to 34.5, so both are centred on it. The middle bar
 * is 28 wide instead of 40. The cross runs from 69.5 to 78.5 across and 53.5 to 62.5 down, which
 * centres it on the disc at 74, 58. The label is the picture's only text for screen readers.
 */
function EmptyListPicture({ name }: { name: string }) {
    return (
        <svg role="img" aria-label={name} viewBox="0 0 88 72" className="w-22" fill="none">
            <rect x="1" y="1" width="76" height="62" rx="10" className="fill-subtle stroke-border-strong" />
            {[16, 32, 48].map((y) => (
                <g key={y} className="fill-subtle-highlight">
                    <rect x="12" y={y - 4} width="8" height="8" rx="2.5" />
                    <rect x="26" y={y - 2.5} width={y === 32 ? 28 : 40} height="5" rx="2.5" />
                </g>
            ))}
            <circle cx="74" cy="58" r="13" className="fill-red-600 stroke-background" strokeWidth="3" />
            <path d="m69.5 53.5 9 9m0-9-9 9" className="stroke-white" strokeWidth="2.5" strokeLinecap="round" />
        </svg>
    )
}
