import { startTransition, useMemo, useState } from "react"
import { getColumnMetaValue } from "@/ui/data-grid/column-meta"
import type { DataGridCell, DataGridRecord, DataGridRow } from "@/ui/data-grid/grid-table"
import {
    canOpenCell,
    type DataGridEditableCell,
    editedRecord,
    hasChanges,
    NO_EDIT,
    openCell,
    type PendingRow,
    type RowEdit,
    replaceRecord,
    setEditedValue,
} from "@/ui/data-grid/row-edit"
import type { DataGridRowError } from "@/ui/data-grid/row-validation"
import type { DataGridApi } from "@/ui/data-grid/use-data-grid"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

export type DataGridEditing<Item extends DataGridRecord> = ReturnType<typeof useDataGridEditing<Item>>

/** Manages the open editors of a row: holds the entered values, validates them and reports the edited row. */
export function useDataGridEditing<Item extends DataGridRecord>(grid: DataGridApi<Item>) {
    const { isDataMutating, validationSchema } = grid
    const { pageIndex, pageSize } = grid.pagination
    const [edit, setEdit] = useState<RowEdit<Item>>(NO_EDIT)
    const [rowErrors, setRowErrors] = useState<DataGridRowError[]>([])
    const [isValidating, setIsValidating] = useState(false)
    const [isStoring, setIsStoring] = useState(false)
    const editableCells = useEditableCells(grid)

    function handleStopEditing() {
        setEdit(NO_EDIT)
        setRowErrors([])
        setIsStoring(false)
    }

    useUpdateEffect(() => {
        if (isStoring && !isDataMutating) handleStopEditing()
    }, [isDataMutating])

    useUpdateEffect(() => {
        if (grid.enableManualPagination) handleStopEditing()
    }, [pageIndex, pageSize])

    async function handleOnSave() {
        const { pending } = edit
        if (!pending || isValidating) return
        setRowErrors([])
        const edited = editedRecord(pending)
        const stored = validationSchema ? await validate(pending, edited) : edited
        if (stored) commit(pending, stored)
    }

    /** Returns the record as transformed by the schema, or undefined if the validation failed. */
    async function validate({ row }: PendingRow<Item>, edited: Item): Promise<Item | undefined> {
        setIsValidating(true)
        const result = await validationSchema?.safeParseAsync(edited).catch((error: unknown) => {
            console.error("[DataGrid] Could not perform validation", error)
        })
        setIsValidating(false)
        if (!result) return undefined
        if (result.success) return { ...edited, ...result.data }

        const errors = result.error.issues
        setRowErrors(errors.map(({ path, message }) => ({ rowId: row.id, key: String(path[0] ?? ""), message })))
        grid.onRowValidationError?.({ data: edited, originalData: row.original, row, errors })
        return undefined
    }

    // Uses the grid's current data and callbacks, because they may have changed during validation.
    const commit = useLatestCallback((pending: PendingRow<Item>, stored: Item) => {
        if (!hasChanges(pending)) return handleStopEditing()
        const { row } = pending
        grid.onRowEdit?.({ originalData: row.original, data: stored, row })
        if (grid.enableOptimisticUpdates) showStored(stored)
        if (grid.enableOptimisticUpdates || isDataMutating === undefined) handleStopEditing()
        else setIsStoring(true)
    })

    function showStored(stored: Item) {
        const { optimisticUpdatePrimaryKey: key, data, setData } = grid
        if (!key) {
            console.error(
                "[DataGrid] Could not perform optimistic update. Make sure `optimisticUpdatePrimaryKey` is defined.",
            )
            return
        }
        const updated = replaceRecord(data, key, stored)
        if (updated) setData(updated)
        else {
            console.error(
                "[DataGrid] Could not perform optimistic update. Make sure `optimisticUpdatePrimaryKey` is a valid property.",
            )
        }
    }

    return {
        handleStartEditing(cellId: string) {
            const cell = editableCells.get(cellId)
            if (cell) startTransition(() => setEdit((current) => openCell(current, cell)))
        },
        handleStopEditing,
        handleOnSave,
        handleUpdateValue(value: unknown, row: DataGridRow<Item>, cell: DataGridCell<Item>) {
            setEdit((current) => setEditedValue(current, value, row, cell))
        },
        getIsCellActivelyEditing: (cellId: string) => edit.openCells.some(({ id }) => id === cellId),
        getIsCellEditable(cellId: string) {
            const cell = editableCells.get(cellId)
            return cell !== undefined && canOpenCell(edit, cell)
        },
        getIsCurrentlyEditing: () => edit.openCells.length > 0,
        getFirstCellBeingEdited: () => edit.openCells[0],
        /**
         * Returns the value entered in a cell. The editor shows it again when the user returns to this page of the
         * grid.
         */
        getReportedValue: (cell: DataGridCell<Item>) =>
            edit.pending?.row.id === cell.row.id ? edit.pending.changes[cell.column.id] : undefined,
        isValidating,
        rowErrors,
    }
}

/** Returns the current page's cells that have an editor, by cell ID. */
function useEditableCells<Item extends DataGridRecord>({ table, displayedRows }: DataGridApi<Item>) {
    const visibleColumns = table.getVisibleLeafColumns()
    return useMemo(() => {
        const cells = new Map<string, DataGridEditableCell>()
        const columns = visibleColumns.filter((column) => getColumnMetaValue(column, "editingMeta"))
        for (const row of displayedRows) {
            for (const { id: colId } of columns) {
                const id = row.getAllCellsByColumnId()[colId]?.id
                if (id) cells.set(id, { id, colId, rowId: row.id, isEditing: false })
            }
        }
        return cells
    }, [visibleColumns, displayedRows])
}
