import type { DataGridRecord } from "@/ui/data-grid/grid-table"

/** Returns the selected records by ID. Records that are no longer in the data are taken from `remembered`. */
export function rememberSelected<Item extends DataGridRecord>(
    remembered: ReadonlyMap<string, Item>,
    selectedInData: Item[],
    key: string,
    selectedIds: string[],
): Map<string, Item> {
    const inData = new Map(selectedInData.map((record) => [String(record[key]), record]))
    const next = new Map<string, Item>()
    for (const id of selectedIds) {
        const record = inData.get(id) ?? remembered.get(id)
        if (record) next.set(id, record)
    }
    return next
}
