/*
 * Works out which columns a filter menu can offer, and which value a newly added filter starts
 * with. `columnFilters` decides which filters are active, while a column's `filteringMeta` decides
 * both whether it is offered and its starting value.
 */
import { addDays } from "date-fns"
import { getColumnMetaValue } from "@/ui/data-grid/column-meta"
import type { DataGridColumn, DataGridRecord } from "@/ui/data-grid/grid-table"
import type { DataGridApi } from "@/ui/data-grid/use-data-grid"

/**
 * Returns the columns that can be filtered, the columns with an active filter, and the columns to which the user can
 * still add a filter.
 */
export function useDataGridFilters<Item extends DataGridRecord>({ table, columnFilters }: DataGridApi<Item>) {
    const columns = table.getAllLeafColumns()
    const filteredIds = new Set(columnFilters.map(({ id }) => id))
    const filterableColumns = columns.filter(
        (column) => column.getCanFilter() && getColumnMetaValue(column, "filteringMeta"),
    )
    // `filteredColumns` is taken from all leaf columns, so an active filter is listed even if its
    // column isn't filterable.
    return {
        filterableColumns,
        filteredColumns: columns.filter(({ id }) => filteredIds.has(id)),
        unselectedFilterableColumns: filterableColumns.filter(({ id }) => !filteredIds.has(id)),
        getFilterDefaultValue,
    }
}

function getFilterDefaultValue<Item extends DataGridRecord>(column: DataGridColumn<Item>): unknown {
    const { type, options = [] } = getColumnMetaValue(column, "filteringMeta") ?? {}
    switch (type) {
        case "select":
        case "radio":
            return options[0]?.value ?? ""
        case "boolean":
            return true
        // Starts with every option ticked: options with the values a and b give [a, b].
        case "checkbox":
            return options.map(({ value }) => value)
        case "date-range":
            // Added on May 21, the filter runs to May 28.
            return { start: new Date(), end: addDays(new Date(), 7) }
    }
}
