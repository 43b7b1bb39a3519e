import { Field } from "@/ui/form/field"

const PORT_FORMAT: Intl.NumberFormatOptions = { useGrouping: false, maximumFractionDigits: 0 }

interface PortFieldProps {
    name: string
    label?: string
    help?: string
}

/** A number field without thousands separators or step buttons. */
export function PortField({ name, label = "Port", help }: PortFieldProps) {
    return <Field.Number name={name} label={label} help={help} formatOptions={PORT_FORMAT} hideControls />
}
