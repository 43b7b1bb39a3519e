import { useCallback, useEffect, useRef, useState } from "react"

const DEFAULT_DELAY = 500

/** The value as it was when it last stayed unchanged for the delay, in milliseconds. */
export function useDebounce<Value>(value: Value, delay?: number): Value {
    const [debounced, setDebounced] = useState(value)

    useEffect(() => {
        const timer = setTimeout(() => setDebounced(value), delay || DEFAULT_DELAY)
        return () => clearTimeout(timer)
    }, [value, delay])

    return debounced
}

/** A state with a copy that follows once it has stayed unchanged. Another initial value replaces both at once. */
export function useDebouncedState<Value>(initial: Value, delay = DEFAULT_DELAY) {
    const [seenInitial, setSeenInitial] = useState(initial)
    const [value, setValue] = useState(initial)
    const [debouncedValue, setDebouncedValue] = useState(initial)
    const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

    if (!Object.is(seenInitial, initial)) {
        setSeenInitial(initial)
        setValue(initial)
        setDebouncedValue(initial)
    }

    useEffect(() => {
        timer.current = setTimeout(() => setDebouncedValue(value), delay)
        return () => clearTimeout(timer.current)
    }, [value, delay])

    const triggerImmediate = useCallback(
        (next: Value = value) => {
            clearTimeout(timer.current)
            setDebouncedValue(next)
        },
        [value],
    )

    return { value, debouncedValue, setValue: setValue as (value: Value) => void, triggerImmediate }
}
