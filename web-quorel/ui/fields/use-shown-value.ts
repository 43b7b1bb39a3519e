import { useState } from "react"

/**
 * The value that a field shows: what the user chose last, until the caller's `value` changes. It doesn't wait for the
 * caller to hand the choice back.
 */
export function useShownValue<Value>(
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
