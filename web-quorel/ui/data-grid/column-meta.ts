import type { ReactNode } from "react"
import type {
    DataGridCell,
    DataGridColumn,
    DataGridColumnDef,
    DataGridRecord,
    DataGridRow,
    DataGridTable,
} from "@/ui/data-grid/grid-table"
import type { DataGridRowError } from "@/ui/data-grid/row-validation"
import type { SelectOption } from "@/ui/fields/select-option"

export type DataGridFilterType = "select" | "boolean" | "checkbox" | "radio" | "date-range"

// Formatters and editors are declared as methods instead of properties, because TypeScript then accepts functions with
// narrower parameter types.

export interface DataGridFilteringMeta {
    type: DataGridFilterType
    name: string
    icon?: ReactNode
    options?: SelectOption[]
    /** Formats the values that the filter shows. Defaults to the column's own `valueFormatter`. */
    valueFormatter?(value: unknown): unknown
}

/**
 * Props for the control that edits a cell. Pass `ref` to the element that should have the focus when the editor opens.
 */
export interface DataGridEditorProps {
    value: unknown
    onChange(value: unknown): void
    ref(element: HTMLElement | null): void
}

export interface DataGridEditorContext<Item extends DataGridRecord> {
    rowErrors: DataGridRowError[]
    table: DataGridTable<Item>
    row: DataGridRow<Item>
    cell: DataGridCell<Item>
}

export interface DataGridEditingMeta<Item extends DataGridRecord> {
    field(input: DataGridEditorProps, context: DataGridEditorContext<Item>): ReactNode
    /** Converts the cell's value when the editor opens, and each value that the editor passes to `onChange`. */
    valueFormatter?(value: unknown): unknown
}

export interface DataGridColumnMeta<Item extends DataGridRecord> {
    filteringMeta?: DataGridFilteringMeta
    editingMeta?: DataGridEditingMeta<Item>
    valueFormatter?(value: unknown): unknown
}

const FILTER_FUNCTIONS: Record<DataGridFilterType, string> = {
    select: "equalsString",
    boolean: "equals",
    checkbox: "arrIncludesSome",
    radio: "equalsString",
    "date-range": "dateRangeFilter",
}

function columnHelpers<Item extends DataGridRecord>() {
    return {
        withFiltering: (filtering: DataGridFilteringMeta) => ({ filteringMeta: { ...filtering } }),
        getFilterFn: (type: DataGridFilterType) => FILTER_FUNCTIONS[type],
        withEditing: (editing: DataGridEditingMeta<Item>) => ({ editingMeta: { ...editing } }),
        withValueFormatter: <Value>(valueFormatter: (value: Value) => unknown) => ({
            valueFormatter: valueFormatter as (value: unknown) => unknown,
        }),
    }
}

/**
 * Returns the columns that `define` creates. `define` receives helpers such as `withEditing`, which returns the `meta`
 * of an editable column.
 */
export function defineDataGridColumns<Item extends DataGridRecord>(
    define: (helpers: ReturnType<typeof columnHelpers<Item>>) => DataGridColumnDef<Item>[],
): DataGridColumnDef<Item>[] {
    return define(columnHelpers<Item>())
}

export function getColumnMetaValue<Item extends DataGridRecord, Key extends keyof DataGridColumnMeta<Item>>(
    column: DataGridColumn<Item>,
    key: Key,
): DataGridColumnMeta<Item>[Key] {
    return column.columnDef.meta?.[key]
}

export function getColumnValueFormatter<Item extends DataGridRecord>(column: DataGridColumn<Item>) {
    return getColumnMetaValue(column, "valueFormatter") ?? ((value: unknown) => value)
}
