/** All lists of a report share one search. */
export interface ReportListProps {
    search: string
    onSearchChange: (search: string) => void
}

/** Adds a row key to each entry: its index in the list before it is filtered. */
export function toRows<Entry>(entries: Entry[]): { id: number; entry: Entry }[] {
    return entries.map((entry, id) => ({ id, entry }))
}
