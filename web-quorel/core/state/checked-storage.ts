import { readStoredText, removeStoredText, storeText } from "./local-storage"

/** Makes a usable value of whatever is stored: another version, a plugin or the user may have written it. */
export type StoredValueReader<Value> = (stored: unknown) => Value

/** Local storage as atoms use it, with values as JSON text. What can't be parsed counts as nothing stored. */
export function createCheckedStorage<Value>(initial: Value, read: StoredValueReader<Value>) {
    let lastText: string | null = null
    let lastValue = initial

    /** The same text gives the same object: an atom that comes into use again draws nothing anew. */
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
