import isEqual from "fast-deep-equal"
import { useEffect, useRef } from "react"
import { useFormContext } from "@/ui/form/form"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/**
 * Sets a field's initial value, such as a select's first option. The value becomes the field's default, so that it
 * doesn't count as a change by the user. `settle` receives the form's current value and returns the initial one.
 */
export function useStartingValue<Value>(name: string, settle: (held: Value | undefined) => Value | undefined): void {
    const { getValues } = useFormContext()
    const writeDefault = useDefaultWriter(name)
    const start = useLatestCallback(() => writeDefault(settle(getValues(name))))
    useEffect(start, [start])
}

/**
 * Returns a change handler for inputs that report their initial value. The first report becomes the field's default,
 * because it isn't a change by the user.
 */
export function useReportedDefault<Value>(name: string, onChange: (value: Value) => void) {
    const writeDefault = useDefaultWriter(name)
    const hasStarted = useRef(false)
    return (value: Value) => {
        if (hasStarted.current) return onChange(value)
        hasStarted.current = true
        writeDefault(value)
    }
}

function useDefaultWriter(name: string) {
    const { getValues, resetField } = useFormContext()
    return (value: unknown) => {
        if (!isEqual(value, getValues(name))) resetField(name, { defaultValue: value })
    }
}
