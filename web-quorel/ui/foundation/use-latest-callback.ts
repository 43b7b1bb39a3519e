import { useCallback, useLayoutEffect, useRef } from "react"

/** Returns a function that stays the same on every render and calls the callback of the last committed render. */
export function useLatestCallback<Args extends unknown[], Result>(callback: (...args: Args) => Result) {
    const latest = useRef(callback)

    useLayoutEffect(() => {
        latest.current = callback
    })

    return useCallback((...args: Args): Result => latest.current(...args), [])
}
