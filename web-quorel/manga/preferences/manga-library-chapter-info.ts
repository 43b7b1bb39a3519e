import { atom } from "jotai"
import type { MangaLatestChapterNumbersMap } from "@/core/records/manga"
import type { MangaEntryProviders } from "./manga-preferences"
import type { ActiveMangaFilters } from "./manga-unread-chapter-count"

export interface MangaLibraryChapterInfo {
    latestChapterNumbers: MangaLatestChapterNumbersMap
    storedProviders: MangaEntryProviders
    storedFilters: ActiveMangaFilters
}

/** Data for counting unread chapters. The manga library stores it, and the manga cards read it. */
export const mangaLibraryChapterInfoAtom = atom<MangaLibraryChapterInfo>({
    latestChapterNumbers: {},
    storedProviders: {},
    storedFilters: {},
})
