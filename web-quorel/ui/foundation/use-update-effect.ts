import { type DependencyList, type EffectCallback, useEffect, useRef } from "react"

/** An effect that doesn't run at mount. */
export function useUpdateEffect(effect: EffectCallback, deps: DependencyList): void {
    const hasMounted = useRef(false)

    useEffect(() => {
        if (hasMounted.current) return effect()
        hasMounted.current = true
        // biome-ignore lint/correctness/useExhaustiveDependencies: the caller lists them
    }, deps)

    // In development React mounts twice; the second time is not an update either.
    useEffect(
        () => () => {
            hasMounted.current = false
        },
        [],
    )
}
