import { atom } from "jotai"
import type { MangaLatestChapterNumbersMap } from "@/core/records/manga"
import type { MangaEntryProviders } from "./manga-preferences"
import type { StoredMangaFilters } from "./manga-unread-chapter-count"

export interface MangaLibraryChapterInfo {
    latestChapterNumbers: MangaLatestChapterNumbersMap
    storedProviders: MangaEntryProviders
    storedFilters: StoredMangaFilters
}

/** Data from which the manga library last counted unread chapters, shared with the cards. */
export const mangaLibraryChapterInfoAtom = atom<MangaLibraryChapterInfo>({
    latestChapterNumbers: {},
    storedProviders: {},
    storedFilters: {},
})
