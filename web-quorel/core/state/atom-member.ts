import { atom, type PrimitiveAtom, useAtom } from "jotai"
import { useMemo } from "react"

/**
 * Like `useAtom`, but for one member of the atom's record, so that typing in one field doesn't re-render the others.
 */
export function useAtomMember<Held extends object, Name extends keyof Held>(
    recordAtom: PrimitiveAtom<Held>,
    name: Name,
) {
    const member = useMemo(
        () =>
            atom(
                (get) => get(recordAtom)[name],
                (get, set, value: Held[Name]) => set(recordAtom, { ...get(recordAtom), [name]: value }),
            ),
        [recordAtom, name],
    )
    return useAtom(member)
}
