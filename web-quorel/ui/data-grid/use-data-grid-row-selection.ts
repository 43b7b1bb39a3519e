/*
 * Turns the grid's selection state, which holds only row IDs, into records for `onRowSelect`. One
 * effect checks the primary key and the other reports; they share a ref that stops reports once
 * the key has failed.
 */
import { useEffect, useRef } from "react"
import type { DataGridRecord } from "@/ui/data-grid/grid-table"
import { rememberSelected } from "@/ui/data-grid/selected-records"
import type { DataGridApi } from "@/ui/data-grid/use-data-grid"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

/**
 * Reports the selected records to the caller when the selection changes. Reports nothing while the grid has no data, or
 * without a valid `rowSelectionPrimaryKey`.
 */
export function useDataGridRowSelection<Item extends DataGridRecord>(grid: DataGridApi<Item>): void {
    const { data, displayedRows, rowSelection, rowSelectionPrimaryKey: key } = grid
    const isEnabled = Boolean(grid.enableRowSelection)
    // Never reset, so the error is logged once and a later valid key doesn't resume the reports.
    const isKeyUnusable = useRef(false)
    const remembered = useRef(new Map<string, Item>())

    // One displayed row with a truthy value under the key is enough. An empty page proves nothing
    // and is skipped.
    useEffect(() => {
        if (!isEnabled || isKeyUnusable.current) return
        if (!key) {
            isKeyUnusable.current = true
            console.error(
                "[DataGrid] You've enable row selection without providing a primary key. Make sure to define the `rowSelectionPrimaryKey` prop.",
            )
        } else if (displayedRows.length > 0 && !displayedRows.some((row) => row.original[key])) {
            isKeyUnusable.current = true
            console.error(
                "[DataGrid] The key provided by `rowSelectionPrimaryKey` does not match any property in the data.",
            )
        }
    }, [isEnabled, key, displayedRows])

    useUpdateEffect(() => {
        if (!isEnabled || isKeyUnusable.current || !key || data.length === 0) return
        // Selection keys are strings, so a record whose key is 7 matches the entry "7".
        const selected = data.filter((record) => Object.hasOwn(rowSelection, String(record[key])))
        if (grid.enablePersistentRowSelection) {
            // The result replaces the ref, so the next report builds on the records remembered
            // here.
            remembered.current = rememberSelected(remembered.current, selected, key, Object.keys(rowSelection))
        }
        grid.onRowSelect?.({
            data: grid.enablePersistentRowSelection ? [...remembered.current.values()] : selected,
        })
    }, [rowSelection])
}
