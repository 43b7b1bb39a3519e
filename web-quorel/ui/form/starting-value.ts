import isEqual from "fast-deep-equal"
import { useEffect, useRef } from "react"
import { useFormContext } from "@/ui/form/form"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/**
 * For fields that start with a value of their own: it becomes the field's default, since the user has changed nothing.
 * `settle` gets the value that the form holds.
 */
export function useStartingValue<Value>(name: string, settle: (held: Value | undefined) => Value | undefined): void {
    const { getValues } = useFormContext()
    const writeDefault = useDefaultWriter(name)
    const start = useLatestCallback(() => writeDefault(settle(getValues(name))))
    useEffect(start, [start])
}

/** For inputs that report what they start with: their first report is no change of the user's either. */
export function useReportingInput<Value>(name: string, onChange: (value: Value) => void) {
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
