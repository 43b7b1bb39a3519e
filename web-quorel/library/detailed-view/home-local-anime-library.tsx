/*
 * Shows the detailed library as an item of the home screen, using the item's layout or "grid" if
 * it has none.
 */
import type { HomeItem } from "@/core/records/home-item"
import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import { DetailedLibraryView } from "./detailed-library-view"

interface HomeLocalAnimeLibraryProps {
    item: HomeItem
    libraryCollectionProps: LibraryCollectionViewModel
}

/**
 * Without entries the view renders nothing, and `empty:hidden` then removes the wrapper's padding
 * too.
 */
export function HomeLocalAnimeLibrary({ item, libraryCollectionProps: library }: HomeLocalAnimeLibraryProps) {
    return (
        <div className="px-gutter py-5 empty:hidden">
            <DetailedLibraryView
                isHomeItem
                isLoading={library.isLoading}
                hasEntries={library.hasEntries}
                isCovenaLibrary={library.isCovenaLibrary}
                type={item.options?.layout || "grid"}
            />
        </div>
    )
}
