import { useCallback, useEffect, useRef, useState } from "react"

const DEFAULT_DELAY = 500

/**
 * Returns a debounced copy of the value: it changes once the value has stayed the same for `delay` ms, by default 500.
 */
export function useDebounce<Value>(value: Value, delay?: number): Value {
    const [debounced, setDebounced] = useState(value)

    useEffect(() => {
        const timer = setTimeout(() => setDebounced(value), delay || DEFAULT_DELAY)
        return () => clearTimeout(timer)
    }, [value, delay])

    return debounced
}

/** Returns a state and its debounced copy. A new initial value resets both immediately. */
export function useDebouncedState<Value>(initial: Value, delay = DEFAULT_DELAY) {
    // Keep all three values in one state, so that they are always reset together. React may discard an update made
    // during rendering, but the next render repeats it.
    const [state, setState] = useState({ initial, value: initial, debouncedValue: initial })
    const current = Object.is(state.initial, initial) ? state : { initial, value: initial, debouncedValue: initial }
    if (current !== state) setState(current)
    const { value, debouncedValue } = current
    const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

    const setValue = useCallback((next: Value) => setState((latest) => ({ ...latest, value: next })), [])

    const triggerImmediate = useCallback(
        (next: Value = value) => {
            clearTimeout(timer.current)
            setState((latest) =>
                Object.is(latest.debouncedValue, next) ? latest : { ...latest, debouncedValue: next },
            )
        },
        [value],
    )

    useEffect(() => {
        timer.current = setTimeout(triggerImmediate, delay)
        return () => clearTimeout(timer.current)
    }, [triggerImmediate, delay])

    return { value, debouncedValue, setValue, triggerImmediate }
}
