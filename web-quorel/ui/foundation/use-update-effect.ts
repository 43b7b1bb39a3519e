import { type DependencyList, type EffectCallback, useEffect, useRef } from "react"

/** Like `useEffect`, but doesn't run on mount. */
export function useUpdateEffect(effect: EffectCallback, deps: DependencyList): void {
    const hasMounted = useRef(false)

    useEffect(() => {
        if (hasMounted.current) return effect()
        hasMounted.current = true
        // biome-ignore lint/correctness/useExhaustiveDependencies: the caller passes the dependencies
    }, deps)

    // Reset the flag, because React's strict mode mounts components twice and the second mount isn't an update.
    useEffect(
        () => () => {
            hasMounted.current = false
        },
        [],
    )
}
