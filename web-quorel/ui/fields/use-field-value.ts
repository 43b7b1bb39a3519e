import { useState } from "react"

/**
 * Returns the value that a field shows, and a function that changes it. The field shows the user's last choice until
 * the caller passes a different `value`.
 */
export function useFieldValue<Value>(
    value: Value | undefined,
    defaultValue: Value | undefined,
    onValueChange?: (value: Value) => void,
) {
    const [state, setState] = useState({ given: value, shown: value ?? defaultValue })
    const current = Object.is(state.given, value) ? state : { given: value, shown: value }
    if (current !== state) setState(current)

    function change(shown: Value) {
        setState({ given: value, shown })
        onValueChange?.(shown)
    }
    return [current.shown, change] as const
}
