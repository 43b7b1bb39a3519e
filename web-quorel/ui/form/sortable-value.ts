/** A text of a list, with an identity that it keeps when it is typed or moved. */
export interface SortableValue {
    id: string
    value: string
}

export const createRowId = (kind: string) => `${kind}-${Date.now()}-${Math.random()}`

export const createSortableValue = (kind: string, value: string): SortableValue => ({ id: createRowId(kind), value })

export const toSortableValues = (kind: string, values: string[] | null | undefined) =>
    (values ?? []).map((value) => createSortableValue(kind, value))

/** As typed, without the rows that hold nothing but blanks. */
export const readFilledValues = (rows: SortableValue[]) =>
    rows.map(({ value }) => value).filter((value) => value.trim())
