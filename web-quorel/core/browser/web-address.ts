/**
 * Returns the URL if it uses HTTP or HTTPS, otherwise undefined. Data from the server may contain other URLs, even
 * `javascript:` ones.
 */
export function toWebAddress(address: string | null | undefined): string | undefined {
    if (!address || !URL.canParse(address)) return undefined
    return ["http:", "https:"].includes(new URL(address).protocol) ? address : undefined
}

export function isMagnetLink(text: string): boolean {
    return text.trim().toLowerCase().startsWith("magnet:?")
}
