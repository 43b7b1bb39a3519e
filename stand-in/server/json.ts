export const JSON_TYPE = "application/json"

/** Returns the text itself if it isn't valid JSON. */
export function parseJson(text: string): unknown {
    try {
        return JSON.parse(text)
    } catch {
        return text
    }
}

/** Converts a record to JSON. Empty lists become null, as in the records of a real server. */
export const writeRecord = (record: unknown): string =>
    JSON.stringify(record, (_, value) => (Array.isArray(value) && value.length === 0 ? null : value))
