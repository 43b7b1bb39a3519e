import { atom } from "jotai"
import { atomWithStorage } from "jotai/utils"
import { createCheckedStorage, type StoredValueReader } from "./checked-storage"
import { overlayDefaults } from "./stored-values"

/**
 * An atom kept in local storage. Its first read already gives the stored value, provided that this is of the initial
 * one's type; a record reads complete, whichever version stored it.
 */
export function storedAtom<Value extends NonNullable<unknown>>(key: string, initial: Value) {
    return checkedStoredAtom(key, initial, (stored) => overlayDefaults(initial, stored))
}

/** The same for a value that the type of the initial one doesn't describe. */
export function checkedStoredAtom<Value>(key: string, initial: Value, read: StoredValueReader<Value>) {
    return atomWithStorage(key, initial, createCheckedStorage(initial, read), { getOnInit: true })
}

/** Read once, when the page starts: what other tabs of the browser store after that is only theirs. */
export function ownStoredAtom<Value>(key: string, initial: Value, read: StoredValueReader<Value>) {
    const storage = createCheckedStorage(initial, read)
    const valueAtom = atom(storage.getItem(key))
    return atom(
        (get) => get(valueAtom),
        (_, set, value: Value) => {
            set(valueAtom, value)
            storage.setItem(key, value)
        },
    )
}
