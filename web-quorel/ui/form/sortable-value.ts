/** A string in a sortable list. The ID stays the same when the string is edited or moved. */
export interface SortableValue {
    id: string
    value: string
}

export const createRowId = (kind: string) => `${kind}-${Date.now()}-${Math.random()}`

export const createSortableValue = (kind: string, value: string): SortableValue => ({ id: createRowId(kind), value })

export const toSortableValues = (kind: string, values: string[] | null | undefined) =>
    (values ?? []).map((value) => createSortableValue(kind, value))

/** Returns the strings as typed, without blank rows. */
export const readFilledValues = (rows: SortableValue[]) =>
    rows.map(({ value }) => value).filter((value) => value.trim())
