import { useAtomValue } from "jotai"
import { useThemeSettings } from "@/core/state/theme-settings"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { MangaLibraryHeader } from "./manga-library-header"
import { mangaLibraryParamsAtom } from "./manga-library-params"
import { MangaLibraryView } from "./manga-library-view"
import { useMangaLibraryCollection } from "./use-manga-library-collection"

/** The manga page, with the user's lists and an optional banner. */
export function MangaLibraryPage() {
    const library = useMangaLibraryCollection()
    const { libraryScreenBannerType, libraryScreenCustomBannerImage, hideTopNavbar } = useThemeSettings()
    const { genre } = useAtomValue(mangaLibraryParamsAtom)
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
            <MangaLibraryView isMangaPage library={library} genres={library.mangaCollectionGenres} />
        </div>
    )
}
