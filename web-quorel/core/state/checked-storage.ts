import { readStoredText, removeStoredText, storeText } from "./local-storage"

/** Converts any stored value to a valid one. The stored value may come from another version, a plugin or the user. */
export type StoredValueReader<Value> = (stored: unknown) => Value

/**
 * Creates a storage for Jotai atoms that saves values as JSON in local storage. Invalid JSON counts as a missing value.
 */
export function createCheckedStorage<Value>(initial: Value, read: StoredValueReader<Value>) {
    let lastText: string | null = null
    let lastValue = initial

    /**
     * Returns the same object while the stored text is unchanged, which avoids re-renders when an atom is mounted
     * again.
     */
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
