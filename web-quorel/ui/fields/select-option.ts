import type { ReactNode } from "react"

/** One entry of a select, a combobox, a radio group or a checkbox group. */
export interface SelectOption {
    /** What the field reports; unique within a list. The empty text means that nothing is chosen. */
    value: string
    label?: ReactNode
    disabled?: boolean
    /** Radio and checkbox groups: the option keeps its state. */
    readonly?: boolean
    /** Combobox: what the search matches and a chip shows; `value` stands in for it. */
    textValue?: string
}

interface Named {
    id?: string | null
    name?: string | null
}

/** Stands for a record by its name: an extension, say. */
export function toOption({ id, name }: Named) {
    return { value: id ?? "", label: name ?? "", textValue: name ?? undefined }
}

export function listOptionsByName(records: Named[]) {
    return records.map(toOption).sort((one, other) => one.label.localeCompare(other.label))
}
