/*
 * Renders one header cell of a grid, with the title as a sort button if the column can be sorted
 * and as plain content otherwise. The sort state is read from the column on render, and clicks go
 * to the column's own toggle handler, so nothing is stored here. The same state drives both
 * `aria-sort` on the cell and the icon in the button.
 */
import { ChevronDown, ChevronsUpDown, ChevronUp } from "lucide-react"
import { ColumnTemplate } from "@/ui/data-grid/column-template"
import { DATA_GRID_STYLES, type DataGridClasses } from "@/ui/data-grid/data-grid-styles"
import type { DataGridRecord, DataGridTitle } from "@/ui/data-grid/grid-table"
import { cn } from "@/ui/foundation/class-names"

/**
 * The keys match the sorted values of `getIsSorted()`. `as const` keeps the orders as literal
 * types, which `aria-sort` requires.
 */
const SORT_MARKS = {
    asc: { Icon: ChevronUp, order: "ascending" },
    desc: { Icon: ChevronDown, order: "descending" },
} as const

interface DataGridTitleCellProps<Item extends DataGridRecord> {
    header: DataGridTitle<Item>
    isSelectionColumn: boolean
    classes: DataGridClasses
}

export function DataGridHeaderCell<Item extends DataGridRecord>({
    header,
    isSelectionColumn,
    classes,
}: DataGridTitleCellProps<Item>) {
    const { column } = header
    // This is false for an unsorted column, so it must be checked before it is used as a key of
    // `SORT_MARKS`.
    const sorted = column.getIsSorted()
    const title = <ColumnTemplate template={column.columnDef.header} context={header.getContext()} />
    return (
        <th
            scope="col"
            colSpan={header.colSpan}
            style={{ width: header.getSize() }}
            aria-sort={sorted ? SORT_MARKS[sorted].order : undefined}
            data-is-selection-col={isSelectionColumn}
            className={cn(DATA_GRID_STYLES.th(), classes.thClass)}
        >
            {!header.isPlaceholder && (column.getCanSort() ? <SortButton header={header} classes={classes} /> : title)}
        </th>
    )
}

/**
 * The icon sits outside the button's right edge, and the maximum width of 100% minus 1.25rem
 * reserves the room for it, so a long title is truncated before it reaches the icon. In an
 * unsorted column the icon only appears while the pointer is over the cell.
 */
function SortButton<Item extends DataGridRecord>({
    header,
    classes,
}: Omit<DataGridTitleCellProps<Item>, "isSelectionColumn">) {
    const { column } = header
    const sorted = column.getIsSorted()
    const Mark = sorted ? SORT_MARKS[sorted].Icon : ChevronsUpDown
    return (
        <button
            type="button"
            onClick={column.getToggleSortingHandler()}
            className="relative inline-flex max-w-[calc(100%-1.25rem)] cursor-pointer items-center rounded-xs focus-ring"
        >
            <span className="truncate">
                <ColumnTemplate template={column.columnDef.header} context={header.getContext()} />
            </span>
            <span className={cn(DATA_GRID_STYLES.titleChevronContainer(), classes.titleChevronContainerClass)}>
                <Mark
                    aria-hidden="true"
                    className={cn(
                        DATA_GRID_STYLES.titleChevron(),
                        !sorted && "opacity-0 transition-opacity group-hover/th:opacity-100",
                        classes.titleChevronClass,
                    )}
                />
            </span>
        </button>
    )
}
