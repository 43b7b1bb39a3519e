import { atom } from "jotai"
import { atomWithStorage } from "jotai/utils"
import { createCheckedStorage, type StoredValueReader } from "./checked-storage"
import { overlayDefaults } from "./stored-values"

/**
 * Creates an atom that is saved in local storage. The stored value is available from the first read, unless its type
 * differs from that of `initial`. Members that a stored record lacks are filled in from `initial`, so records from any
 * version can be read.
 */
export function storedAtom<Value extends NonNullable<unknown>>(key: string, initial: Value) {
    return checkedStoredAtom(key, initial, (stored) => overlayDefaults(initial, stored))
}

/** Like `storedAtom`, but `read` validates the stored value. Use this if `initial` doesn't define the value's type. */
export function checkedStoredAtom<Value>(key: string, initial: Value, read: StoredValueReader<Value>) {
    return atomWithStorage(key, initial, createCheckedStorage(initial, read), { getOnInit: true })
}

/**
 * Like `checkedStoredAtom`, but reads the stored value only once, when the atom is created. Later changes in other tabs
 * don't affect this tab.
 */
export function tabStoredAtom<Value>(key: string, initial: Value, read: StoredValueReader<Value>) {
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
