import { MangaLibraryHeader } from "./manga-library-header"
import { useMangaLibraryCollection } from "./use-manga-library-collection"

export function HomeMangaLibraryHeader() {
    return <MangaLibraryHeader manga={useMangaLibraryCollection().shownManga} />
}
