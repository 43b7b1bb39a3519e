import { replaceEqualDeep } from "@tanstack/react-query"
import { type Atom, atom, type Getter } from "jotai"
import { selectAtom } from "jotai/utils"

/** A derived atom whose value stays the same object while nothing in it changed: its readers don't render again. */
export function stableAtom<Value>(read: (get: Getter) => Value): Atom<Value> {
    return selectAtom(atom(read), (value, previous?: Value) => replaceEqualDeep(previous, value))
}
