import { dialogPlace } from "@/ui/layout/place"
import { mangaSourceRefreshModalOpenAtom } from "./source-refresh/source-refresh-modal-state"

export const MangaSourceRefreshModal = dialogPlace(mangaSourceRefreshModalOpenAtom, () =>
    import("./source-refresh/manga-source-refresh-modal").then((module) => module.MangaSourceRefreshModal),
)
