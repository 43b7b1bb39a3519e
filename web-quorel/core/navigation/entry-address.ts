import type { EntryType } from "../records/list-entry"

const ENTRY_PATHS: Record<EntryType, string> = { anime: "/entry", manga: "/manga/entry" }

/** Where the page of an anime or manga is. */
export function getEntryAddress(type: EntryType, mediaId: number | null | undefined): string {
    return `${ENTRY_PATHS[type]}?id=${mediaId}`
}

/** The same while the server is offline. */
export function getOfflineEntryAddress(type: EntryType, mediaId: number | null | undefined): string {
    return `/offline/entry/${type}?id=${mediaId}`
}

/** What the page at this path shows, when it is the page of one anime or manga. */
export function getEntryType(path: string): EntryType | undefined {
    const pathWithoutEnd = path.replace(/(?<=.)\/$/, "")
    if (pathWithoutEnd === ENTRY_PATHS.anime) return "anime"
    if (pathWithoutEnd === ENTRY_PATHS.manga) return "manga"
}
