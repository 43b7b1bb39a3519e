import { atom, type PrimitiveAtom, useAtom } from "jotai"
import { useMemo } from "react"

/** One member of the record that an atom holds: a key typed into one field draws no other. */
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
