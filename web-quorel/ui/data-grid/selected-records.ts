import type { DataGridRecord } from "@/ui/data-grid/grid-table"

/** The selected records by id: those in the data now, and those remembered from data that has been replaced since. */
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
