import {
    type ColumnFiltersState,
    type ColumnOrderState,
    type ColumnVisibilityState,
    type OnChangeFn,
    type PaginationState,
    type RowSelectionState,
    type SortingState,
    useTable,
} from "@tanstack/react-table"
import { isValidElement, type ReactNode, useEffect, useLayoutEffect, useMemo, useRef, useState } from "react"
import {
    type DataGridColumnDef,
    type DataGridFilterFn,
    type DataGridRecord,
    type DataGridRow,
    GRID_FEATURES,
} from "@/ui/data-grid/grid-table"
import { NAMED_ROW_FILTERS, SEARCH_FILTER } from "@/ui/data-grid/row-filters"
import { compareValues } from "@/ui/data-grid/row-order"
import type { DataGridRowSchema, DataGridRowValidationError } from "@/ui/data-grid/row-validation"
import { selectionColumn } from "@/ui/data-grid/selection-column"
import { useGridState } from "@/ui/data-grid/use-grid-state"
import type { DataGridWidthRule } from "@/ui/data-grid/width-rules"

export interface DataGridState {
    sorting: SortingState
    pagination: PaginationState
    rowSelection: RowSelectionState
    globalFilter: string
    columnFilters: ColumnFiltersState
    columnVisibility: ColumnVisibilityState
}

interface DataGridChangeReports {
    onSortingChange?: OnChangeFn<SortingState>
    onPaginationChange?: OnChangeFn<PaginationState>
    onRowSelectionChange?: OnChangeFn<RowSelectionState>
    onGlobalFilterChange?: OnChangeFn<string>
    onColumnFiltersChange?: OnChangeFn<ColumnFiltersState>
    onColumnVisibilityChange?: OnChangeFn<ColumnVisibilityState>
}

/** Props that `useDataGrid` returns unchanged, for the components and hooks of the grid. */
interface DataGridPassedProps<Item extends DataGridRecord> {
    isLoading?: boolean
    /** Whether a change to the data is being saved. */
    isDataMutating?: boolean
    hideColumns?: DataGridWidthRule[]
    /** Name of the field that holds the row ID. Without it, `onRowSelect` is never called. */
    rowSelectionPrimaryKey?: string
    onRowSelect?: (selection: { data: Item[] }) => void
    onRowEdit?: (edit: { originalData: Item; data: Item; row: DataGridRow<Item> }) => void
    /** Name of the field by which an optimistic update finds the edited record in `data`. */
    optimisticUpdatePrimaryKey?: string
    /** Validates an edited row before `onRowEdit` is called. */
    validationSchema?: DataGridRowSchema
    onRowValidationError?: (error: DataGridRowValidationError<Item>) => void
}

export type UseDataGridProps<Item extends DataGridRecord> = DataGridChangeReports &
    DataGridPassedProps<Item> & {
        data?: Item[] | null
        /** Total number of rows on the server. Only for manual pagination. */
        rowCount?: number
        columns: DataGridColumnDef<Item>[]
        initialState?: Partial<DataGridState>
        /** State that the caller controls. The caller must update it when an `on…Change` callback is called. */
        state?: Partial<DataGridState> & { columnOrder?: ColumnOrderState }
        /** Whether the caller sorts the rows. */
        enableManualSorting?: boolean
        /** Whether the caller filters and searches the rows. */
        enableManualFiltering?: boolean
        /** Whether `data` contains only the current page. */
        enableManualPagination?: boolean
        enableRowSelection?: boolean | ((row: DataGridRow<Item>) => boolean)
        /** Whether selected records are still reported after they have disappeared from `data`. */
        enablePersistentRowSelection?: boolean
        enableSorting?: boolean
        enableFilters?: boolean
        enableColumnFilters?: boolean
        enableGlobalFilter?: boolean
        /** Whether an edited row is shown before the caller has stored it. */
        enableOptimisticUpdates?: boolean
        /** Additional filter functions by name. Columns select them in `filterFn`. Only read on the first render. */
        filterFns?: Record<string, DataGridFilterFn<Item>>
    }

export type DataGridApi<Item extends DataGridRecord> = ReturnType<typeof useDataGrid<Item>>

const FIRST_PAGE: PaginationState = { pageIndex: 0, pageSize: 5 }

const DEFAULT_COLUMN: Partial<DataGridColumnDef<DataGridRecord>> = {
    cell: ({ getValue }) => shownValue(getValue()),
    sortFn: (a, b, columnId) => compareValues(a.getValue(columnId), b.getValue(columnId)),
    sortDescFirst: false,
}

/**
 * Returns the state of a grid: the table, the rows of the current page, and everything else that the grid's components
 * need.
 */
export function useDataGrid<Item extends DataGridRecord>({
    data: givenData,
    rowCount: givenRowCount,
    columns,
    initialState = {},
    state = {},
    onSortingChange,
    onPaginationChange,
    onRowSelectionChange,
    onGlobalFilterChange,
    onColumnFiltersChange,
    onColumnVisibilityChange,
    enableManualSorting = false,
    enableManualFiltering = false,
    enableManualPagination = false,
    enableRowSelection = false,
    enablePersistentRowSelection = false,
    enableSorting = true,
    enableFilters = true,
    enableColumnFilters = true,
    enableGlobalFilter = true,
    enableOptimisticUpdates = false,
    filterFns,
    ...passed
}: UseDataGridProps<Item>) {
    const [data, setData] = useDataCopy(givenData)
    const serverRowCount = useLastCount(givenRowCount)

    const sorting = useGridState(state.sorting, initialState.sorting ?? [], onSortingChange)
    const pagination = useGridState(state.pagination, initialState.pagination ?? FIRST_PAGE, onPaginationChange)
    const selection = useGridState(state.rowSelection, initialState.rowSelection ?? {}, onRowSelectionChange)
    const search = useGridState(state.globalFilter, initialState.globalFilter ?? "", onGlobalFilterChange)
    const filters = useGridState(state.columnFilters, initialState.columnFilters ?? [], onColumnFiltersChange)
    const visibility = useGridState(
        state.columnVisibility,
        initialState.columnVisibility ?? {},
        onColumnVisibilityChange,
    )

    const hasSelection = Boolean(enableRowSelection)
    const allColumns = useMemo(
        () => (hasSelection ? [selectionColumn<Item>(), ...columns] : columns),
        [hasSelection, columns],
    )
    const givenOrder = state.columnOrder
    const columnOrder = useMemo(() => (givenOrder ? ["_select", ...givenOrder] : []), [givenOrder])
    const [features] = useState(() => withFilterFns(filterFns))
    const { rowSelectionPrimaryKey = "" } = passed

    const table = useTable({
        features,
        data,
        columns: allColumns,
        defaultColumn: DEFAULT_COLUMN as Partial<DataGridColumnDef<Item>>,
        getRowId: (record, index) => String(record[rowSelectionPrimaryKey] ?? index),
        state: {
            sorting: sorting.value,
            pagination: pagination.value,
            rowSelection: selection.value,
            globalFilter: search.value,
            columnFilters: filters.value,
            columnVisibility: visibility.value,
            columnOrder,
        },
        onSortingChange: sorting.change,
        onPaginationChange: pagination.change,
        onRowSelectionChange: selection.change,
        onGlobalFilterChange: search.change,
        onColumnFiltersChange: filters.change,
        onColumnVisibilityChange: visibility.change,
        manualSorting: enableManualSorting,
        manualFiltering: enableManualFiltering,
        manualPagination: enableManualPagination,
        rowCount: enableManualPagination ? serverRowCount : undefined,
        autoResetPageIndex: false,
        enableRowSelection,
        enableSorting,
        enableFilters,
        enableColumnFilters,
        enableGlobalFilter,
        globalFilterFn: SEARCH_FILTER,
        getColumnCanGlobalFilter: () => true,
    })

    const { rows } = table.getRowModel()
    const { pageIndex, pageSize } = pagination.value
    const displayedRows = useMemo(
        () => (enableManualPagination ? rows : rows.slice(pageIndex * pageSize, (pageIndex + 1) * pageSize)),
        [enableManualPagination, rows, pageIndex, pageSize],
    )
    const pageCount = table.getPageCount()
    const isBusy = Boolean(passed.isLoading || (passed.isDataMutating && !enableOptimisticUpdates))

    // biome-ignore lint/correctness/useExhaustiveDependencies: runs only on mount and when the search or the filters change
    useEffect(() => table.setPageIndex(0), [search.value, filters.value])

    // If the current page no longer exists, go to the last one before the browser paints an empty page.
    useLayoutEffect(() => {
        if (!isBusy && pageCount > 0 && pageIndex >= pageCount) table.setPageIndex(pageCount - 1)
    }, [isBusy, pageCount, pageIndex, table])

    return {
        ...passed,
        table,
        displayedRows,
        data,
        setData,
        columns,
        pageCount,
        rowCount: table.getRowCount(),
        /** True while data is loading, or while a change is being saved without an optimistic update. */
        isBusy,
        sorting: sorting.value,
        pagination: pagination.value,
        rowSelection: selection.value,
        globalFilter: search.value,
        columnFilters: filters.value,
        columnVisibility: visibility.value,
        enableManualSorting,
        enableManualFiltering,
        enableManualPagination,
        enableRowSelection,
        enablePersistentRowSelection,
        enableOptimisticUpdates,
        enableGlobalFilter,
        // The caller's callbacks replace the grid's own setters, so the caller must also control the state.
        handleGlobalFilterChange: onGlobalFilterChange ?? search.setOwn,
        handleColumnFiltersChange: onColumnFiltersChange ?? filters.setOwn,
    }
}

/**
 * Returns the last list that the caller passed, and a function that replaces it until the caller passes another list.
 */
function useDataCopy<Item>(given: Item[] | null | undefined) {
    const lastGiven = useRef<Item[]>([])
    useLayoutEffect(() => {
        if (given) lastGiven.current = given
    }, [given])

    const source = given ?? lastGiven.current
    const [replacement, setReplacement] = useState({ source, data: source })
    const data = replacement.source === source ? replacement.data : source
    return [data, (data: Item[]) => setReplacement({ source, data })] as const
}

/**
 * Returns the last known row count while the given one is missing or 0, so that the footer doesn't flicker while the
 * server loads a page.
 */
function useLastCount(count: number | undefined): number {
    const [lastCount, setLastCount] = useState(count ?? 0)
    if (!count || count === lastCount) return lastCount
    setLastCount(count)
    return count
}

function withFilterFns<Item extends DataGridRecord>(filterFns?: Record<string, DataGridFilterFn<Item>>) {
    return { ...GRID_FEATURES, filterFns: { ...NAMED_ROW_FILTERS, ...filterFns } } as typeof GRID_FEATURES
}

function shownValue(value: unknown): ReactNode {
    return isValidElement(value) || value == null ? value : String(value)
}
