import { atomWithStorage } from "jotai/utils"

/** An atom kept as JSON text in local storage. Its first read already gives the stored value. */
export function storedAtom<Value>(key: string, initial: Value) {
    return atomWithStorage<Value>(key, initial, undefined, { getOnInit: true })
}
