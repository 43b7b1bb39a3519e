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
