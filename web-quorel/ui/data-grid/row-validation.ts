import type { DataGridRecord, DataGridRow } from "@/ui/data-grid/grid-table"

/** The part of a Zod schema that the grid uses. */
export interface DataGridRowSchema {
    safeParseAsync(
        record: unknown,
    ): Promise<{ success: true; data: object } | { success: false; error: { issues: DataGridSchemaIssue[] } }>
}

export interface DataGridSchemaIssue {
    /** The first element is the name of the field. */
    path: PropertyKey[]
    message: string
}

export interface DataGridRowValidationError<Item extends DataGridRecord> {
    /** The record with the edited values. */
    data: Item
    originalData: Item
    row: DataGridRow<Item>
    errors: DataGridSchemaIssue[]
}

/** A validation error for the field `key`, to be shown by the field's editor. */
export interface DataGridRowError {
    rowId: string
    key: string
    message: string
}
