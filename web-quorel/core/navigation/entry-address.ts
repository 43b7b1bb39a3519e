import type { EntryType } from "../records/list-entry"

const ENTRY_PATHS: Record<EntryType, string> = { anime: "/entry", manga: "/manga/entry" }
const OFFLINE_ENTRY_PATHS: Record<EntryType, string> = { anime: "/offline/entry/anime", manga: "/offline/entry/manga" }

/** Where the page of an anime or manga is. */
export function getEntryAddress(type: EntryType, mediaId: number | null | undefined): string {
    return `${ENTRY_PATHS[type]}?id=${mediaId}`
}

/** The same while the server is offline. */
export function getOfflineEntryAddress(type: EntryType, mediaId: number | null | undefined): string {
    return `${OFFLINE_ENTRY_PATHS[type]}?id=${mediaId}`
}

/** What the page at this path shows, when it is the page of one anime or manga, also while the server is offline. */
export function getEntryType(path: string): EntryType | undefined {
    const pathWithoutEnd = path.replace(/(?<=.)\/$/, "")
    const types: EntryType[] = ["anime", "manga"]
    return types.find((type) => [ENTRY_PATHS[type], OFFLINE_ENTRY_PATHS[type]].includes(pathWithoutEnd))
}
