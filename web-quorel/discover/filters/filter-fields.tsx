import type { LucideIcon } from "lucide-react"
import { Combobox, type ComboboxProps } from "@/ui/fields/combobox"
import { Select, type SelectProps } from "@/ui/fields/select"
import { cn } from "@/ui/foundation/class-names"

interface FilterSelectProps extends Pick<SelectProps, "options" | "placeholder" | "fieldClass"> {
    label: string
    icon: LucideIcon
    value: string | null | undefined
    /** Called with an empty string when the placeholder is selected. */
    onChange: (value: string) => void
    /** Whether to highlight the icon. Defaults to true unless `value` is empty. */
    isSet?: boolean
}

/** A select that filters or sorts a list of media. */
export function FilterSelect({ label, icon, options, value, onChange, isSet = !!value, ...rest }: FilterSelectProps) {
    // A value from the URL may be missing from the options. Add it, so that the select can show it.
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
    /** If false, the icon is hidden while options are selected. */
    keepsIcon?: boolean
}

/** A filter with multiple selection, such as for genres. */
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
