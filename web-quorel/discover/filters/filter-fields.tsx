import type { LucideIcon } from "lucide-react"
import { Combobox, type ComboboxProps } from "@/ui/fields/combobox"
import { Select, type SelectProps } from "@/ui/fields/select"
import { cn } from "@/ui/foundation/class-names"

interface FilterSelectProps extends Pick<SelectProps, "options" | "placeholder" | "fieldClass"> {
    label: string
    icon: LucideIcon
    value: string | null | undefined
    /** Gets the empty text when the placeholder is chosen. */
    onChange: (value: string) => void
    /** Whether the value narrows anything: else any does. */
    isSet?: boolean
}

/** One choice by which a list of media is narrowed or ordered. Its icon lights up while it has an effect. */
export function FilterSelect({ label, icon, options, value, onChange, isSet = !!value, ...rest }: FilterSelectProps) {
    // One that came with an address may not be among them.
    const isOffered = !value || options.some((option) => option.value === value)
    return (
        <Select
            {...rest}
            aria-label={label}
            leftIcon={<FilterIcon icon={icon} isSet={isSet} />}
            options={isOffered ? options : [...options, { value, label: value }]}
            value={value ?? ""}
            onValueChange={onChange}
        />
    )
}

function FilterIcon({ icon: Icon, isSet }: { icon: LucideIcon; isSet: boolean }) {
    return <Icon className={cn("size-4 transition", isSet && "scale-115 stroke-3 text-brand")} />
}

export interface FilterPickerProps extends Pick<ComboboxProps, "placeholder" | "fieldClass"> {
    label: string
    icon: LucideIcon
    names: string[]
    chosen: string[] | null | undefined
    onChange: (chosen: string[]) => void
    /** Else what is chosen takes the icon's place. */
    keepsIcon?: boolean
}

/** Any number of names by which a list of media is narrowed. */
export function FilterPicker({ label, icon, names, chosen, onChange, keepsIcon = false, ...rest }: FilterPickerProps) {
    const isSet = !!chosen?.length
    return (
        <Combobox
            {...rest}
            multiple
            aria-label={label}
            leftIcon={(keepsIcon || !isSet) && <FilterIcon icon={icon} isSet={isSet} />}
            emptyMessage="No options found"
            options={names.map((name) => ({ value: name, label: name }))}
            value={chosen ?? []}
            onValueChange={onChange}
        />
    )
}
