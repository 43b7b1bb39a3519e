export type SearchValues = Record<string, string | number>

/** Reads the query of an address. A value that reads as a number becomes one; the last of repeated keys counts. */
function parseSearchText(query: string): SearchValues {
    return Object.fromEntries(Array.from(new URLSearchParams(query), ([key, text]) => [key, toSearchValue(text)]))
}

/** Takes an address of the client apart. What follows a second question mark is dropped. */
export function parseAddress(address: string): { path: string; search: SearchValues; hash?: string } {
    const [location = "", ...fragment] = address.split("#")
    const [path = "", query = ""] = location.split("?")
    return { path, search: parseSearchText(query), hash: fragment.join("#") || undefined }
}

function toSearchValue(text: string): string | number {
    const number = Number(text)
    return text.trim() && Number.isFinite(number) ? number : text
}
