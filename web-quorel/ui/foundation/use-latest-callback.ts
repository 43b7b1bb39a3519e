import { useCallback, useLayoutEffect, useRef } from "react"

/** One function for the component's whole life, which calls the one given at the latest committed render. */
export function useLatestCallback<Args extends unknown[], Result>(callback: (...args: Args) => Result) {
    const latest = useRef(callback)

    useLayoutEffect(() => {
        latest.current = callback
    })

    return useCallback((...args: Args): Result => latest.current(...args), [])
}
