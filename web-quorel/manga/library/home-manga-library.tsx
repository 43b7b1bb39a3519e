import type { HomeItem } from "@/core/records/home-item"
import { LibraryListsSkeleton } from "@/library/collection/library-lists-skeleton"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { MangaLibraryView } from "./manga-library-view"
import { useMangaLibraryCollection } from "./use-manga-library-collection"

interface HomeMangaLibraryProps {
    item: HomeItem
    /** Among all items, headers included. */
    index: number
}

export function HomeMangaLibrary({ item: { options }, index }: HomeMangaLibraryProps) {
    const library = useMangaLibraryCollection()
    const type = options?.layout || "grid"
    if (library.hasFailed) {
        return (
            <LuffyError title="Your manga could not be loaded" reset={library.retry} className="pb-section">
                Nothing is lost: the server did not send them this time.
            </LuffyError>
        )
    }
    if (!library.mangaCollection) return <LibraryListsSkeleton type={type} />
    return (
        <MangaLibraryView
            collection={library.mangaCollection}
            filteredCollection={library.filteredMangaCollection}
            hasManga={library.hasManga}
            showStatuses={options?.statuses}
            type={type}
            withTitle={index === 0}
        />
    )
}
