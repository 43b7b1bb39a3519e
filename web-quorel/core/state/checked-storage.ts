import { readStoredText, removeStoredText, storeText } from "./local-storage"

/** Converts any stored value to a valid one, because another version, a plugin or the user may have written it. */
export type StoredValueReader<Value> = (stored: unknown) => Value

/**
 * Creates a storage for Jotai atoms that saves values as JSON in local storage. Invalid JSON counts as a missing value.
 */
export function createCheckedStorage<Value>(initial: Value, read: StoredValueReader<Value>) {
    let lastText: string | null = null
    let lastValue = initial

    /** Returns the same object for the same text, so that subscribing to an atom again doesn't cause re-renders. */
    function toValue(text: string | null): Value {
        if (text !== lastText) {
            lastText = text
            lastValue = text === null ? initial : parse(text)
        }
        return lastValue
    }

    function parse(text: string): Value {
        try {
            return read(JSON.parse(text))
        } catch {
            return initial
        }
    }

    return {
        getItem: (key: string) => toValue(readStoredText(key)),
        setItem(key: string, value: Value) {
            if (value === undefined) removeStoredText(key)
            else storeText(key, JSON.stringify(value))
        },
        removeItem: removeStoredText,
        subscribe(key: string, onChange: (value: Value) => void) {
            const listen = (event: StorageEvent) => {
                if (event.key === key) onChange(toValue(event.newValue))
            }
            window.addEventListener("storage", listen)
            return () => window.removeEventListener("storage", listen)
        },
    }
}
