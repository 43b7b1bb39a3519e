import type { ReactNode } from "react"

/** An option of a select, combobox, radio group or checkbox group. */
export interface SelectOption {
    /**
     * The value that the field reports. It must be unique within the list. Selects and radio groups interpret an empty
     * string as "nothing selected".
     */
    value: string
    label?: ReactNode
    disabled?: boolean
    /** Whether the option can't be changed. Only for radio and checkbox groups. */
    readonly?: boolean
    /**
     * Text by which a combobox finds the option. If several options can be selected, the combobox also shows the
     * selected ones with this text. Defaults to `value`.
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

/**
 * Adds selected values that are missing from the options, such as uninstalled extensions. Otherwise, the field would
 * look empty, and the user couldn't deselect them.
 */
export function withUnavailable(options: SelectOption[], selected: string[]): SelectOption[] {
    const missing = selected.filter((value) => value && !options.some((option) => option.value === value))
    return [...options, ...missing.map((id) => toOption({ id, name: `${id} (unavailable)` }))]
}

export function listOptionsByName(records: Named[]) {
    return records.map(toOption).sort((one, other) => one.label.localeCompare(other.label))
}
