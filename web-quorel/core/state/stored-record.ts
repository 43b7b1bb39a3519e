import { atom, type SetStateAction, type WritableAtom } from "jotai"
import { storedAtom } from "./stored-atom"

/**
 * The defaults with what was stored laid over them, at every depth. A stored value counts only when its type fits the
 * default; members that the defaults lack are carried along, for a later version that knows them.
 */
export function overlayDefaults<Value>(initial: Value, stored: unknown): Value {
    if (!isRecord(initial)) return isSameType(initial, stored) ? stored : initial
    if (!isRecord(stored)) return initial
    const members = Object.entries(stored).map(([name, value]) => [
        name,
        Object.hasOwn(initial, name) ? overlayDefaults(initial[name], value) : value,
    ])
    return { ...initial, ...Object.fromEntries(members) }
}

/**
 * An atom over a record in local storage that reads complete, whichever version stored it. Reading stores nothing; a
 * function given to write gets the record as it reads.
 */
export function storedRecordAtom<Value extends object>(
    key: string,
    defaults: Value,
    merge: (defaults: Value, stored: unknown) => Value = overlayDefaults,
) {
    const storedRecord = storedAtom<unknown>(key, undefined)
    const recordAtom: WritableAtom<Value, [SetStateAction<Value>], void> = atom(
        (get) => merge(defaults, get(storedRecord)),
        (get, set, update) => set(storedRecord, nextValue(get(recordAtom), update)),
    )
    return recordAtom
}

export function nextValue<Value>(current: Value, update: SetStateAction<Value>): Value {
    return typeof update === "function" ? (update as (current: Value) => Value)(current) : update
}

export function isRecord(value: unknown): value is Record<string, unknown> {
    return typeof value === "object" && value !== null && !Array.isArray(value)
}

function isSameType<Value>(initial: Value, value: unknown): value is Value {
    return typeof value === typeof initial && Array.isArray(value) === Array.isArray(initial) && value !== null
}
