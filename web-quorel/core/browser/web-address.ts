/** The address when it leads to the web. Server records may hold others, even ones that would run as script. */
export function toWebAddress(address: string | null | undefined): string | undefined {
    if (!address || !URL.canParse(address)) return undefined
    return ["http:", "https:"].includes(new URL(address).protocol) ? address : undefined
}

export function isMagnetLink(text: string): boolean {
    return text.trim().toLowerCase().startsWith("magnet:?")
}
