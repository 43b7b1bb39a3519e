import { stateSlicesEqual } from "@tanstack/react-table"
import { type SetStateAction, useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/**
 * Keeps returning the same reference while the values are equal, because callers may create an equal object on every
 * render.
 */
function useSettledValue<Value>(value: Value): Value {
    const [settled, setSettled] = useState(value)
    if (settled === value || stateSlicesEqual(settled, value)) return settled
    setSettled(value)
    return value
}

/**
 * Manages one part of the grid's state. If the caller controls it, the caller's value is used instead of the grid's
 * own.
 */
export function useGridState<Value>(
    controlled: Value | undefined,
    initial: Value,
    onChange?: (change: SetStateAction<Value>) => void,
) {
    const [own, setOwn] = useState(initial)
    const value = useSettledValue(controlled) ?? own
    const change = useLatestCallback((next: SetStateAction<Value>) => {
        onChange?.(next)
        setOwn(next)
    })
    return { value, change, setOwn }
}
