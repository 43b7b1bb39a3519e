import { Field } from "@/ui/form/field"
import { useFormContext } from "@/ui/form/form"

const WITHOUT_GROUPING: Intl.NumberFormatOptions = { useGrouping: false }

export function PortField({ name }: { name: string }) {
    return <Field.Number name={name} label="Port" formatOptions={WITHOUT_GROUPING} />
}

/** For a choice that hides a port: left empty, it would hold up the launch where nobody sees it. */
export function useRestoreEmptyPorts(names: string[]): () => void {
    const { getValues, resetField } = useFormContext()
    return () => {
        for (const name of names) if (typeof getValues(name) !== "number") resetField(name)
    }
}
