import { useEffect, useRef } from "react"
import { getColumnMetaValue, getColumnValueFormatter } from "@/ui/data-grid/column-meta"
import { ColumnTemplate } from "@/ui/data-grid/column-template"
import { DataGridCellInputField } from "@/ui/data-grid/data-grid-cell-input-field"
import { DATA_GRID_STYLES, type DataGridClasses } from "@/ui/data-grid/data-grid-styles"
import type { DataGridCell, DataGridRecord } from "@/ui/data-grid/grid-table"
import type { DataGridEditing } from "@/ui/data-grid/use-data-grid-editing"
import { cn } from "@/ui/foundation/class-names"

interface DataGridBodyCellProps<Item extends DataGridRecord> {
    cell: DataGridCell<Item>
    isSelectionColumn: boolean
    editing: DataGridEditing<Item>
    classes: DataGridClasses
}

export function DataGridBodyCell<Item extends DataGridRecord>({
    cell,
    isSelectionColumn,
    editing,
    classes,
}: DataGridBodyCellProps<Item>) {
    const { row, column } = cell
    const editor = getColumnMetaValue(column, "editingMeta")
    const isEditing = editing.getIsCellActivelyEditing(cell.id)
    const isEditable = editing.getIsCellEditable(cell.id)
    const element = useRef<HTMLTableCellElement>(null)
    // Whether Enter was pressed on this cell itself. If it was pressed on the Save button, the focus moves here and
    // this cell receives the `keyup` event, which must not open the editor again.
    const isEnterPressedHere = useRef(false)

    // When editing ends, the focused editor or button disappears, so return the focus to the cell for keyboard users.
    useEffect(() => {
        if (!isEditing) return
        return () => {
            if (document.activeElement === document.body) element.current?.focus()
        }
    }, [isEditing])

    return (
        <td
            ref={element}
            style={{ width: column.getSize(), maxWidth: column.columnDef.maxSize }}
            data-is-selection-col={isSelectionColumn}
            data-action-col={column.id === "_actions"}
            data-row-selected={row.getIsSelected()}
            data-editing={isEditing}
            data-editable={isEditable}
            data-row-editing={editing.getFirstCellBeingEdited()?.rowId === row.id}
            tabIndex={isEditable ? 0 : undefined}
            onDoubleClick={() => editing.handleStartEditing(cell.id)}
            onKeyDown={(event) => {
                isEnterPressedHere.current = event.key === "Enter" && event.target === event.currentTarget
            }}
            onKeyUp={() => {
                if (isEnterPressedHere.current) editing.handleStartEditing(cell.id)
                isEnterPressedHere.current = false
            }}
            className={cn(DATA_GRID_STYLES.td(), classes.tdClass)}
        >
            {isEditing && editor ? (
                <DataGridCellInputField
                    cell={cell}
                    row={row}
                    table={cell.table}
                    rowErrors={editing.rowErrors}
                    meta={editor}
                    initialValue={editing.getReportedValue(cell)}
                    onValueUpdated={editing.handleUpdateValue}
                />
            ) : (
                <CellContent cell={cell} />
            )}
        </td>
    )
}

function CellContent<Item extends DataGridRecord>({ cell }: { cell: DataGridCell<Item> }) {
    const format = getColumnValueFormatter(cell.column)
    const readValue = <Value,>() => format(cell.getValue()) as Value
    return (
        <ColumnTemplate
            template={cell.column.columnDef.cell}
            context={{ ...cell.getContext(), getValue: readValue, renderValue: readValue }}
        />
    )
}
