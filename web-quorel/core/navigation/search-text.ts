export type SearchValues = Record<string, string | number>

/**
 * Parses a query string. Numeric values become numbers, and the last one of several values with the same key is used.
 */
function parseSearchText(query: string): SearchValues {
    return Object.fromEntries(Array.from(new URLSearchParams(query), ([key, text]) => [key, toSearchValue(text)]))
}

/**
 * Splits a URL within the client, such as "/entry?id=21#top", into its parts. Ignores text after a second question
 * mark.
 */
export function parseAddress(address: string): { path: string; search: SearchValues; hash?: string } {
    const [location = "", ...fragment] = address.split("#")
    const [path = "", query = ""] = location.split("?")
    return { path, search: parseSearchText(query), hash: fragment.join("#") || undefined }
}

function toSearchValue(text: string): string | number {
    const number = Number(text)
    return text.trim() && Number.isFinite(number) ? number : text
}
