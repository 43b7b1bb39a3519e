/** One search serves all lists of a report. */
export interface ReportListProps {
    search: string
    onSearchChange: (search: string) => void
}

/** Entries in the order of the report, each with a key for its row. */
export function toRows<Entry>(entries: Entry[]): { id: number; entry: Entry }[] {
    return entries.map((entry, id) => ({ id, entry }))
}
