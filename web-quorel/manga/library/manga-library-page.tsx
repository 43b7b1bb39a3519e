import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { useRouter } from "@/core/navigation/router"
import { useThemeSettings } from "@/core/state/theme-settings"
import { LibraryListsSkeleton } from "@/library/collection/library-lists-skeleton"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { MangaLibraryHeader } from "./manga-library-header"
import { mangaLibraryParamsAtom } from "./manga-library-params"
import { MangaLibraryView } from "./manga-library-view"
import { useMangaLibraryCollection } from "./use-manga-library-collection"

/** The manga in the user's lists, under the banner of one of them. */
export function MangaLibraryPage() {
    const library = useMangaLibraryCollection()
    const { libraryScreenBannerType, libraryScreenCustomBannerImage, hideTopNavbar } = useThemeSettings()
    const { hasFailed, mangaCollection } = library
    const { genre } = useAtomValue(mangaLibraryParamsAtom)
    const router = useRouter()
    useEffect(() => {
        if (hasFailed) router.replace("/")
    }, [hasFailed, router])

    const spacerHeight = hideTopNavbar ? "h-40" : "h-28"
    return (
        <div
            data-manga-page-container
            data-stored-filters={JSON.stringify(library.storedFilters)}
            data-stored-providers={JSON.stringify(library.storedProviders)}
        >
            <h1 className="sr-only">Manga</h1>
            {libraryScreenBannerType === "custom" && libraryScreenCustomBannerImage && (
                <>
                    <CustomLibraryBanner isLibraryScreen />
                    <div data-manga-page-custom-banner-spacer className={spacerHeight} />
                </>
            )}
            {libraryScreenBannerType === "dynamic" && (
                <>
                    <MangaLibraryHeader manga={library.shownManga} isDimmed={!!genre?.length} />
                    <div data-manga-page-dynamic-banner-spacer className={spacerHeight} />
                </>
            )}
            {mangaCollection ? (
                <MangaLibraryView
                    isMangaPage
                    genres={library.mangaCollectionGenres}
                    collection={mangaCollection}
                    filteredCollection={library.filteredMangaCollection}
                    hasManga={library.hasManga}
                />
            ) : (
                <LibraryListsSkeleton />
            )}
        </div>
    )
}
