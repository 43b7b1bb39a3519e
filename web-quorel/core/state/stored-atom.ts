import { atom } from "jotai"
import { atomWithStorage } from "jotai/utils"
import { createCheckedStorage, type StoredValueReader } from "./checked-storage"
import { overlayDefaults } from "./stored-values"

/**
 * Creates an atom that starts with the value in local storage and saves its changes there. Missing members and values
 * of the wrong type are replaced by those of `initial`.
 */
export function storedAtom<Value extends NonNullable<unknown>>(key: string, initial: Value) {
    return checkedStoredAtom(key, initial, (stored) => overlayDefaults(initial, stored))
}

/**
 * Like `storedAtom`, but `read` validates the stored value. Use this if `initial` alone doesn't show which values are
 * valid.
 */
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
