import { useGridTexts } from "@/ui/data-grid/data-grid-language"
import type { DataGridColumnDef, DataGridRecord, DataGridRow, DataGridTable } from "@/ui/data-grid/grid-table"
import { Checkbox } from "@/ui/fields/checkbox"
import { Tooltip } from "@/ui/overlays/tooltip"

/** Returns the checkbox column for selecting rows, which is shown before the caller's columns. */
export function selectionColumn<Item extends DataGridRecord>(): DataGridColumnDef<Item> {
    return {
        id: "_select",
        size: 6,
        maxSize: 6,
        enableSorting: false,
        enableGlobalFilter: false,
        header: ({ table }) => <AllRowsCheckbox table={table} />,
        cell: ({ row }) => <RowCheckbox row={row} />,
    }
}

function AllRowsCheckbox<Item extends DataGridRecord>({ table }: { table: DataGridTable<Item> }) {
    const text = useGridTexts()
    const name = text(table.options.manualPagination ? "select-page-rows" : "select-all-rows")
    const isAllSelected = table.getIsAllRowsSelected()
    return (
        <Tooltip
            trigger={
                <span className="inline-flex align-middle">
                    <Checkbox
                        aria-label={name}
                        fieldClass="w-fit"
                        disabled={table.getFilteredRowModel().rows.length === 0}
                        value={isAllSelected || (table.getIsSomeRowsSelected() && "indeterminate")}
                        onValueChange={() => table.toggleAllRowsSelected(!isAllSelected)}
                    />
                </span>
            }
        >
            {name}
        </Tooltip>
    )
}

function RowCheckbox<Item extends DataGridRecord>({ row }: { row: DataGridRow<Item> }) {
    const text = useGridTexts()
    return (
        <Checkbox
            aria-label={text("select-row")}
            fieldClass="w-fit mx-auto"
            value={row.getIsSomeSelected() ? "indeterminate" : row.getIsSelected()}
            disabled={!row.getCanSelect()}
            onValueChange={() => row.toggleSelected()}
        />
    )
}
