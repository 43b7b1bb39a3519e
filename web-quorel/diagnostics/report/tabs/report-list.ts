/** The searchable lists of a report share the same search text. */
export interface ReportListProps {
    search: string
    onSearchChange: (search: string) => void
}

/** Adds a row key to each entry: the entry's index in the unfiltered list. */
export function toRows<Entry>(entries: Entry[]): { id: number; entry: Entry }[] {
    return entries.map((entry, id) => ({ id, entry }))
}
