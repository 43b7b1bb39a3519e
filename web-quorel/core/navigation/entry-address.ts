import type { EntryType } from "../records/list-entry"

const ENTRY_PATHS: Record<EntryType, string> = { anime: "/entry", manga: "/manga/entry" }
const OFFLINE_ENTRY_PATHS: Record<EntryType, string> = { anime: "/offline/entry/anime", manga: "/offline/entry/manga" }

/** Returns the URL of an anime's or manga's page. */
export function getEntryAddress(type: EntryType, mediaId: number | null | undefined): string {
    return `${ENTRY_PATHS[type]}?id=${mediaId}`
}

export function getOfflineEntryAddress(type: EntryType, mediaId: number | null | undefined): string {
    return `${OFFLINE_ENTRY_PATHS[type]}?id=${mediaId}`
}

/**
 * Returns the type of media that the page at this path shows. Also recognizes the pages for offline use. Undefined for
 * other pages.
 */
export function getEntryType(path: string): EntryType | undefined {
    const pathWithoutEnd = path.replace(/(?<=.)\/$/, "")
    const types: EntryType[] = ["anime", "manga"]
    return types.find((type) => [ENTRY_PATHS[type], OFFLINE_ENTRY_PATHS[type]].includes(pathWithoutEnd))
}
