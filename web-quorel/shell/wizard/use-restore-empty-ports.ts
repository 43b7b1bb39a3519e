import { useFormContext } from "@/ui/form/form"

/**
 * Returns a function that resets empty ports. Call it when a selection hides a port, because an empty hidden field
 * would block the launch.
 */
export function useRestoreEmptyPorts(names: string[]): () => void {
    const { getValues, resetField } = useFormContext()
    return () => {
        for (const name of names) if (typeof getValues(name) !== "number") resetField(name)
    }
}
