import { useState } from "react"

/**
 * Returns the value that a field shows: the user's last choice, until the caller's `value` changes. A choice is also
 * shown if the caller doesn't update `value`.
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
