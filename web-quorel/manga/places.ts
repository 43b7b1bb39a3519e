import { dialogSlot, place } from "@/ui/layout/place"
import { mangaSourceRefreshModalOpenAtom } from "./source-refresh/source-refresh-modal-state"

export const MangaSourceRefreshModal = dialogSlot(mangaSourceRefreshModalOpenAtom, () =>
    import("./source-refresh/manga-source-refresh-modal").then((module) => module.MangaSourceRefreshModal),
)

export const ChapterReaderDrawer = place(() =>
    import("./reader/chapter-reader-drawer").then((module) => module.ChapterReaderDrawer),
)
