/** Gives the text itself when it isn't JSON. */
export function parseJson(text: string): unknown {
    try {
        return JSON.parse(text)
    } catch {
        return text
    }
}
