import type { ReactNode } from "react"
import type { HomeItem } from "@/core/records/home-item"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { LibraryCollectionLists } from "../collection/collection-lists"
import { LocalAnimeLibraryStats } from "../collection/local-anime-library-stats"
import type { LibraryCollectionViewModel } from "../collection/use-library-collection"
import { ContinueWatching } from "../continue-watching/continue-watching"
import {
    DiscoverAiredRecently,
    DiscoverMissedSequels,
    HomeAnimeCarousel,
    HomeLocalAnimeLibrary,
    HomeMangaCarousel,
    HomeMangaLibrary,
    HomeMyLists,
    HomeScheduleCalendar,
    UpcomingEpisodes,
} from "../places"
import { dropOutdatedOptions } from "./home-layout"

export interface HomeScreenItemProps {
    item: HomeItem
    /** Position among all items, including headers. */
    index: number
    libraryCollectionProps: LibraryCollectionViewModel
}

/** Excludes undefined, so that TypeScript reports item types that the `switch` below doesn't handle. */
type Drawn = Exclude<ReactNode, undefined>

export function HomeScreenItem({
    item: storedItem,
    index,
    libraryCollectionProps: library,
}: HomeScreenItemProps): Drawn {
    const item = dropOutdatedOptions(storedItem)
    if (!item) return <p className="px-gutter text-muted">Item not found</p>

    const { options } = item
    switch (item.type) {
        case "centered-title":
            return (
                <h2
                    data-home-screen-centered-title={options?.text}
                    className="px-gutter py-4 text-center text-3xl lg:text-4xl"
                >
                    {options?.text}
                </h2>
            )
        case "anime-continue-watching":
            return <ContinueWatching episodes={library.continueWatchingList} withTitle={index === 0} />
        case "anime-library":
            return (
                <LibraryCollectionLists
                    genres={library.libraryGenres}
                    collectionList={library.libraryCollectionList}
                    filteredCollectionList={library.filteredLibraryCollectionList}
                    isLoading={library.isLoading}
                    streamingMediaIds={library.streamingMediaIds}
                    showStatuses={options?.statuses}
                    type={options?.layout || "grid"}
                />
            )
        case "my-lists":
            return <HomeMyLists item={item} />
        case "anime-carousel":
            return <HomeAnimeCarousel item={item} />
        case "manga-carousel":
            return <HomeMangaCarousel item={item} />
        case "anime-schedule-calendar":
            return <HomeScheduleCalendar item={item} />
        case "library-upcoming-episodes":
            return (
                library.hasEntries && (
                    <Padded>
                        <UpcomingEpisodes />
                    </Padded>
                )
            )
        case "aired-recently":
            return (
                <Padded>
                    <DiscoverAiredRecently />
                </Padded>
            )
        case "missed-sequels":
            return (
                <Padded>
                    <DiscoverMissedSequels title="Missed Sequels" />
                </Padded>
            )
        case "manga-library":
            return <HomeMangaLibrary item={item} index={index} />
        case "local-anime-library":
            return <HomeLocalAnimeLibrary item={item} libraryCollectionProps={library} />
        case "local-anime-library-stats":
            return <LocalAnimeLibraryStats isCovenaLibrary={library.isCovenaLibrary} />
        // `HomeScreen` renders headers at the top of the page.
        case "anime-continue-watching-header":
        case "discover-header":
            return null
    }
}

function Padded({ children }: { children: ReactNode }) {
    return <PageWrapper className="px-gutter pb-5">{children}</PageWrapper>
}
