import { stateSlicesEqual } from "@tanstack/react-table"
import { type SetStateAction, useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** The earlier value for as long as the new one equals it: a caller may write its state anew in every render. */
function useSettledValue<Value>(value: Value): Value {
    const [settled, setSettled] = useState(value)
    if (settled === value || stateSlicesEqual(settled, value)) return settled
    setSettled(value)
    return value
}

/** A piece of the grid's state: the caller's when it gives one, else the grid's own. `setOwn` tells nobody. */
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
