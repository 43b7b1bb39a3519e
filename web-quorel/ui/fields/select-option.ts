import type { ReactNode } from "react"

/** An option of a select, combobox, radio group or checkbox group. */
export interface SelectOption {
    /**
     * The value that the field reports. Unique within a list. Don't use an empty string, which means in selects and
     * radio groups that nothing is selected.
     */
    value: string
    label?: ReactNode
    disabled?: boolean
    /** Whether the option can't be changed. Only for radio and checkbox groups. */
    readonly?: boolean
    /**
     * Text that a combobox searches. If several options can be selected, it also shows this text for the selected ones.
     * Defaults to `value`.
     */
    textValue?: string
}

interface Named {
    id?: string | null
    name?: string | null
}

/** Returns an option for a record with a name, such as an extension. */
export function toOption({ id, name }: Named) {
    return { value: id ?? "", label: name ?? "", textValue: name ?? undefined }
}

export function listOptionsByName(records: Named[]) {
    return records.map(toOption).sort((one, other) => one.label.localeCompare(other.label))
}
