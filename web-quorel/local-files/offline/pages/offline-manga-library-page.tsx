import { useThemeSettings } from "@/core/state/theme-settings"
import { MangaLibraryHeader } from "@/manga/library/manga-library-header"
import { MangaLibraryView } from "@/manga/library/manga-library-view"
import { useMangaLibraryCollection } from "@/manga/library/use-manga-library-collection"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { OfflineLibraryNotice } from "./offline-library-notice"

export function OfflineMangaLibraryPage() {
    const library = useMangaLibraryCollection()
    const { libraryScreenBannerType, libraryScreenCustomBannerImage } = useThemeSettings()

    if (library.mangaCollection && !library.hasManga) return <OfflineLibraryNotice retry={undefined} />
    return (
        <div data-offline-manga-library-page>
            <h1 className="sr-only">Manga</h1>
            {libraryScreenBannerType === "custom" && libraryScreenCustomBannerImage && (
                <>
                    <CustomLibraryBanner isLibraryScreen />
                    <div data-offline-manga-library-page-custom-banner-spacer className="h-14" />
                </>
            )}
            {libraryScreenBannerType === "dynamic" && (
                <>
                    <MangaLibraryHeader manga={library.shownManga} />
                    <div data-offline-manga-library-page-dynamic-banner-spacer className="h-40" />
                </>
            )}
            <MangaLibraryView library={library} genres={library.genres} />
        </div>
    )
}
