import type { HomeItem } from "@/core/records/home-item"
import { MangaLibraryView } from "./manga-library-view"
import { useMangaLibraryCollection } from "./use-manga-library-collection"

interface HomeMangaLibraryProps {
    item: HomeItem
    /** Position among all home screen items, including headers. */
    index: number
}

export function HomeMangaLibrary({ item: { options }, index }: HomeMangaLibraryProps) {
    return (
        <MangaLibraryView
            library={useMangaLibraryCollection()}
            showStatuses={options?.statuses?.length ? options.statuses : undefined}
            type={options?.layout || "grid"}
            withTitle={index === 0}
        />
    )
}
