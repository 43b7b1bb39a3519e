import isEqual from "fast-deep-equal"
import type { DataGridCell, DataGridRecord, DataGridRow } from "@/ui/data-grid/grid-table"

export interface DataGridEditableCell {
    id: string
    colId: string
    rowId: string
    isEditing: boolean
}

/** The current edit. Several cells can be open, but only in one row. */
export interface RowEdit<Item extends DataGridRecord> {
    openCells: DataGridEditableCell[]
    pending?: PendingRow<Item>
}

export interface PendingRow<Item extends DataGridRecord> {
    row: DataGridRow<Item>
    changes: { [columnId: string]: unknown }
}

export const NO_EDIT: { openCells: DataGridEditableCell[] } = { openCells: [] }

export function canOpenCell({ openCells }: { openCells: DataGridEditableCell[] }, cell: DataGridEditableCell): boolean {
    return openCells.every((open) => open.rowId === cell.rowId && open.id !== cell.id)
}

export function openCell<Item extends DataGridRecord>(edit: RowEdit<Item>, cell: DataGridEditableCell): RowEdit<Item> {
    return canOpenCell(edit, cell) ? { ...edit, openCells: [...edit.openCells, { ...cell, isEditing: true }] } : edit
}

/**
 * Adds an edited value. If the grid's data changes during the edit, `pending.row` still has the values from before the
 * edit.
 */
export function setEditedValue<Item extends DataGridRecord>(
    edit: RowEdit<Item>,
    value: unknown,
    row: DataGridRow<Item>,
    cell: DataGridCell<Item>,
): RowEdit<Item> {
    const { row: editedRow, changes } = edit.pending?.row.id === row.id ? edit.pending : { row, changes: {} }
    return { ...edit, pending: { row: editedRow, changes: { ...changes, [cell.column.id]: value } } }
}

export function editedRecord<Item extends DataGridRecord>({ row, changes }: PendingRow<Item>): Item {
    return { ...row.original, ...changes }
}

export function hasChanges<Item extends DataGridRecord>({ row, changes }: PendingRow<Item>): boolean {
    return Object.entries(changes).some(([field, value]) => !isEqual(value, row.original[field]))
}

/**
 * Returns a copy of the list in which `replacement` replaces the record with the same value in the field `key`. Returns
 * undefined if there is no such record, or if the value is falsy, such as 0.
 */
export function replaceRecord<Item extends DataGridRecord>(
    data: Item[],
    key: string,
    replacement: Item,
): Item[] | undefined {
    const index = data.findIndex((record) => record[key] && record[key] === replacement[key])
    return index < 0 ? undefined : data.with(index, replacement)
}
