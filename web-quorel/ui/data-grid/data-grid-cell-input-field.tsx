import { cva } from "class-variance-authority"
import { useCallback, useEffect, useState } from "react"
import type { DataGridEditingMeta } from "@/ui/data-grid/column-meta"
import type { DataGridCell, DataGridRecord, DataGridRow, DataGridTable } from "@/ui/data-grid/grid-table"
import type { DataGridRowError } from "@/ui/data-grid/row-validation"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

export const DATA_GRID_CELL_INPUT_FIELD_STYLES = defineStyles({
    root: cva("UI-DataGridCellInputField__root"),
})

export interface DataGridCellInputFieldProps<Item extends DataGridRecord> {
    cell: DataGridCell<Item>
    row: DataGridRow<Item>
    table: DataGridTable<Item>
    rowErrors: DataGridRowError[]
    meta: DataGridEditingMeta<Item>
    onValueUpdated: (value: unknown, row: DataGridRow<Item>, cell: DataGridCell<Item>) => void
    /** The value that the editor starts with. Defaults to the cell's value. */
    initialValue?: unknown
    className?: string
}

/** Renders the column's editor for a cell and holds the entered value. */
export function DataGridCellInputField<Item extends DataGridRecord>({
    cell,
    row,
    table,
    rowErrors,
    meta,
    onValueUpdated,
    initialValue = cell.getValue(),
    className,
}: DataGridCellInputFieldProps<Item>) {
    const format = (value: unknown) => (meta.valueFormatter ? meta.valueFormatter(value) : value)
    const [value, setValue] = useState(() => format(initialValue))
    const report = useLatestCallback((reported: unknown) => onValueUpdated(reported, row, cell))
    const focus = useCallback((element: HTMLElement | null) => element?.focus(), [])

    // biome-ignore lint/correctness/useExhaustiveDependencies: reports only the initial value
    useEffect(() => report(value), [])

    function change(next: unknown) {
        setValue(next)
        report(format(next))
    }

    return (
        <div className={cn(DATA_GRID_CELL_INPUT_FIELD_STYLES.root(), className)}>
            {meta.field({ value, onChange: change, ref: focus }, { rowErrors, table, row, cell })}
        </div>
    )
}
