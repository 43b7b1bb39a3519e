import type { ChapterContainer, MangaEntry } from "@/core/records/manga"
import { dialogPlace, place } from "@/ui/layout/place"
import { mangaSourceRefreshModalOpenAtom } from "./source-refresh/source-refresh-modal-state"

export const MangaSourceRefreshModal = dialogPlace(mangaSourceRefreshModalOpenAtom, () =>
    import("./source-refresh/manga-source-refresh-modal").then((module) => module.MangaSourceRefreshModal),
)

export const ChapterReaderDrawer = place<{
    entry: MangaEntry
    /** The chapters of the source that the user reads from. */
    chapterContainer: ChapterContainer
    /** The number of each of them, as the user's progress counts it. */
    chapterIdToNumbersMap: ReadonlyMap<string, number>
}>()
