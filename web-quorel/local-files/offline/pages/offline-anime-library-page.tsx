import { useThemeSettings } from "@/core/state/theme-settings"
import { LibraryCollectionLists } from "@/library/collection/collection-lists"
import { useLibraryCollection } from "@/library/collection/use-library-collection"
import { ContinueWatching } from "@/library/continue-watching/continue-watching"
import { LibraryHeader } from "@/library/header/library-header"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { OfflineLibraryNotice } from "./offline-library-notice"

export function OfflineAnimeLibraryPage() {
    const library = useLibraryCollection()
    const { libraryScreenBannerType } = useThemeSettings()
    const hasNothing = library.hasFailed || (!library.isLoading && !library.hasEntries)
    return (
        <div data-offline-anime-library-page>
            {libraryScreenBannerType === "custom" && <CustomLibraryBanner isLibraryScreen />}
            {libraryScreenBannerType === "dynamic" && !hasNothing && (
                <>
                    <LibraryHeader list={library.continueWatchingList} />
                    <div data-offline-anime-library-page-dynamic-banner-spacer className="h-40" />
                </>
            )}
            {hasNothing ? (
                <OfflineLibraryNotice retry={library.hasFailed ? library.request.refetch : undefined} />
            ) : (
                <PageWrapper>
                    <h1 className="sr-only">Anime</h1>
                    <ContinueWatching episodes={library.continueWatchingList} withTitle />
                    <LibraryCollectionLists
                        genres={library.libraryGenres}
                        collectionList={library.libraryCollectionList}
                        filteredCollectionList={library.filteredLibraryCollectionList}
                        isLoading={library.isLoading}
                        streamingMediaIds={library.streamingMediaIds}
                    />
                </PageWrapper>
            )}
        </div>
    )
}
