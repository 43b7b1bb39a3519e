import { Field } from "@/ui/form/field"

const WITHOUT_GROUPING: Intl.NumberFormatOptions = { useGrouping: false }

interface PortFieldProps {
    name: string
    label?: string
}

/** A number that names, and counts nothing. */
export function PortField({ name, label = "Port" }: PortFieldProps) {
    return <Field.Number name={name} label={label} formatOptions={WITHOUT_GROUPING} hideControls />
}
