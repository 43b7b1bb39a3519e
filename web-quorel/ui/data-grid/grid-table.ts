import {
    type Cell,
    type CellData,
    type Column,
    type ColumnDef,
    columnFilteringFeature,
    columnOrderingFeature,
    columnSizingFeature,
    columnVisibilityFeature,
    createFilteredRowModel,
    createSortedRowModel,
    type FilterFn,
    globalFilteringFeature,
    type Header,
    type Row,
    type RowData,
    rowPaginationFeature,
    rowSelectionFeature,
    rowSortingFeature,
    type Table,
    type TableFeatures,
    tableFeatures,
} from "@tanstack/react-table"
import type { DataGridColumnMeta } from "@/ui/data-grid/column-meta"
import { NAMED_ROW_FILTERS } from "@/ui/data-grid/row-filters"

declare module "@tanstack/react-table" {
    interface ColumnMeta<in out TFeatures extends TableFeatures, in out TData extends RowData, TValue extends CellData>
        extends DataGridColumnMeta<TData> {}
}

/**
 * The features of TanStack Table that the grid uses. There is no paginated row model, because the grid splits the rows
 * into pages itself.
 */
export const GRID_FEATURES = tableFeatures({
    columnFilteringFeature,
    columnOrderingFeature,
    columnSizingFeature,
    columnVisibilityFeature,
    globalFilteringFeature,
    rowPaginationFeature,
    rowSelectionFeature,
    rowSortingFeature,
    filteredRowModel: createFilteredRowModel(),
    sortedRowModel: createSortedRowModel(),
    filterFns: NAMED_ROW_FILTERS,
})

type GridFeatures = typeof GRID_FEATURES

export type DataGridRecord = Exclude<RowData, unknown[]>
export type DataGridTable<Item extends DataGridRecord> = Table<GridFeatures, Item>
export type DataGridRow<Item extends DataGridRecord> = Row<GridFeatures, Item>
export type DataGridCell<Item extends DataGridRecord> = Cell<GridFeatures, Item>
export type DataGridColumn<Item extends DataGridRecord> = Column<GridFeatures, Item>
export type DataGridColumnDef<Item extends DataGridRecord> = ColumnDef<GridFeatures, Item>
export type DataGridFilterFn<Item extends DataGridRecord> = FilterFn<GridFeatures, Item>
export type DataGridTitle<Item extends DataGridRecord> = Header<GridFeatures, Item>
