import type { Ref, RefCallback } from "react"

/** Returns a ref that fills all given ones. */
export function joinRefs<Value>(...refs: (Ref<Value> | undefined)[]): RefCallback<Value> {
    return (value) => {
        const cleanups = refs.map((ref) => fillRef(ref, value) ?? (() => fillRef(ref, null)))
        return () => {
            for (const cleanUp of cleanups) cleanUp()
        }
    }
}

function fillRef<Value>(ref: Ref<Value> | undefined, value: Value | null) {
    if (typeof ref === "function") return ref(value)
    if (!ref) return
    if (!(ref instanceof Object)) throw new Error(`Cannot assign value "${value}" to ref "${ref}"`)
    ref.current = value
}
