import { atom } from "jotai"
import type { MangaLatestChapterNumbersMap } from "@/core/records/manga"
import type { MangaEntryProviders } from "./manga-preferences"
import type { ActiveMangaFilters } from "./manga-unread-chapter-count"

export interface MangaLibraryChapterInfo {
    latestChapterNumbers: MangaLatestChapterNumbersMap
    storedProviders: MangaEntryProviders
    storedFilters: ActiveMangaFilters
}

/** Data from which the manga library last counted unread chapters, shared with the cards. */
export const mangaLibraryChapterInfoAtom = atom<MangaLibraryChapterInfo>({
    latestChapterNumbers: {},
    storedProviders: {},
    storedFilters: {},
})
