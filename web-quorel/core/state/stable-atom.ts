import { replaceEqualDeep } from "@tanstack/react-query"
import { type Atom, atom, type Getter } from "jotai"
import { selectAtom } from "jotai/utils"

/** Creates a derived atom that returns the same object as long as its contents are equal, which avoids re-renders. */
export function stableAtom<Value>(read: (get: Getter) => Value): Atom<Value> {
    return selectAtom(atom(read), (value, previous?: Value) => replaceEqualDeep(previous, value))
}
