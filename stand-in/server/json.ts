export const JSON_TYPE = "application/json"

/** Gives the text itself when it isn't JSON. */
export function parseJson(text: string): unknown {
    try {
        return JSON.parse(text)
    } catch {
        return text
    }
}

/** In the server's own records, a list without entries is null. */
export const writeRecord = (record: unknown): string =>
    JSON.stringify(record, (_, value) => (Array.isArray(value) && value.length === 0 ? null : value))
