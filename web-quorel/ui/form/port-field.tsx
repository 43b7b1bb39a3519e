import { Field } from "@/ui/form/field"

const WITHOUT_GROUPING: Intl.NumberFormatOptions = { useGrouping: false }

interface PortFieldProps {
    name: string
    label?: string
    help?: string
}

/** A number field without thousands separators or step buttons. */
export function PortField({ name, label = "Port", help }: PortFieldProps) {
    return <Field.Number name={name} label={label} help={help} formatOptions={WITHOUT_GROUPING} hideControls />
}
