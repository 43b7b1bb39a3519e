/** Props of a report's searchable tabs, which share one search text. */
export interface ReportListProps {
    search: string
    onSearchChange: (search: string) => void
}

/** Adds a row key to each entry: the entry's index in the unfiltered list. */
export function toRows<Entry>(entries: Entry[]): { id: number; entry: Entry }[] {
    return entries.map((entry, id) => ({ id, entry }))
}
