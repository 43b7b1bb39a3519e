import type { DataGridRecord, DataGridRow } from "@/ui/data-grid/grid-table"

/** What the grid needs of a schema. */
export interface DataGridRowSchema {
    safeParseAsync(
        record: unknown,
    ): Promise<{ success: true; data: object } | { success: false; error: { issues: DataGridSchemaIssue[] } }>
}

export interface DataGridSchemaIssue {
    /** Starts with the name of the field. */
    path: PropertyKey[]
    message: string
}

export interface DataGridRowValidationError<Item extends DataGridRecord> {
    /** With the edited fields. */
    data: Item
    originalData: Item
    row: DataGridRow<Item>
    errors: DataGridSchemaIssue[]
}

/** For the editor of the field that `key` names. */
export interface DataGridRowError {
    rowId: string
    key: string
    message: string
}
