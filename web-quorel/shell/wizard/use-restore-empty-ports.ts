import { useFormContext } from "@/ui/form/form"

/** For a choice that hides a port: left empty, it would hold up the launch where nobody sees it. */
export function useRestoreEmptyPorts(names: string[]): () => void {
    const { getValues, resetField } = useFormContext()
    return () => {
        for (const name of names) if (typeof getValues(name) !== "number") resetField(name)
    }
}
