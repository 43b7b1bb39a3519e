import { useAtom, useAtomValue } from "jotai"
import { Ellipsis } from "lucide-react"
import { memo, useDeferredValue } from "react"
import type { ListStatus } from "@/core/records/list-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { getAnimeListStatusLabel } from "@/entry/media/list-status-labels"
import { IconButton } from "@/ui/feedback/button"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { libraryCollectionFilterAtom, libraryCollectionFilterInputAtom } from "./library-collection-filter"
import { LibraryEntries, type LibraryEntriesOptions } from "./library-entries"
import { LibraryGenreSelector } from "./library-genre-selector"
import { LibraryListsSkeleton } from "./library-lists-skeleton"
import { isStatusShown, type LibraryStatusList } from "./library-status-lists"

export interface LibraryCollectionListsProps {
    genres: string[]
    collectionList: LibraryStatusList[]
    filteredCollectionList: LibraryStatusList[]
    isLoading: boolean
    streamingMediaIds: number[]
    /** If set, only lists with these statuses are shown. */
    showStatuses?: ListStatus[] | null
    type?: LibraryEntriesOptions["type"]
}

const SWAP_MOTION: PageWrapperProps = {
    initial: { opacity: 0, y: 60 },
    animate: { opacity: 1 },
    exit: { opacity: 0, scale: 0.99 },
    transition: { duration: 0.25 },
}

/** Minimum number of entries for the genre selector to appear. */
const FEWEST_FOR_GENRES = 3

/** The library as one list per status, or as a single list while genres are selected. */
export const LibraryCollectionLists = memo(function LibraryCollectionLists({
    genres,
    collectionList,
    filteredCollectionList,
    isLoading,
    streamingMediaIds,
    showStatuses,
    type = "grid",
}: LibraryCollectionListsProps) {
    const { disableLibraryScreenGenreSelector } = useThemeSettings()
    const { genre } = useAtomValue(libraryCollectionFilterAtom)
    if (isLoading) return <LibraryListsSkeleton type={type} />

    const select = (lists: LibraryStatusList[]) =>
        lists.filter(({ type: status, entries }) => entries.length > 0 && isStatusShown(showStatuses, status))
    const entryCount = collectionList.reduce((count, { entries }) => count + entries.length, 0)
    const hasGenreSelector = !disableLibraryScreenGenreSelector && entryCount >= FEWEST_FOR_GENRES
    const options = { streamingMediaIds, type }
    return (
        <div className="px-gutter py-5">
            {hasGenreSelector && (
                <LibraryGenreSelector
                    genres={genres}
                    filterAtom={libraryCollectionFilterAtom}
                    inputAtom={libraryCollectionFilterInputAtom}
                    className="pb-section"
                />
            )}
            <PageWrapper data-library-collection-lists-container>
                {/* Ignore the selected genres while the selector is hidden, because the user couldn't deselect them. */}
                <ContentSwap current={hasGenreSelector && !!genre?.length}>
                    {(showsFiltered) =>
                        showsFiltered ? (
                            <LibraryFilteredLists lists={select(filteredCollectionList)} {...options} />
                        ) : (
                            <LibraryStatusLists lists={select(collectionList)} {...options} />
                        )
                    }
                </ContentSwap>
            </PageWrapper>
        </div>
    )
})

interface ListsProps extends LibraryEntriesOptions {
    lists: LibraryStatusList[]
}

function LibraryStatusLists({ lists: allLists, ...options }: ListsProps) {
    // Render only the first list initially, so that the page appears sooner.
    const lists = useDeferredValue(allLists, allLists.slice(0, 1))
    return (
        <PageWrapper data-library-collection-lists className="space-y-section" {...SWAP_MOTION}>
            {lists.map((list) => (
                <LibraryCollectionListSection key={list.type} list={list} {...options} />
            ))}
        </PageWrapper>
    )
}

function LibraryFilteredLists({ lists, ...options }: ListsProps) {
    return (
        <PageWrapper data-library-filtered-lists {...SWAP_MOTION}>
            <LibraryEntries entries={lists.flatMap(({ entries }) => entries)} {...options} />
        </PageWrapper>
    )
}

interface LibraryCollectionListSectionProps extends LibraryEntriesOptions {
    list: LibraryStatusList
}

const LibraryCollectionListSection = memo(function LibraryCollectionListSection({
    list: { type, entries },
    ...options
}: LibraryCollectionListSectionProps) {
    return (
        <section className="space-y-stack">
            <div
                data-library-collection-list-item-header
                data-list-type={type}
                className="flex min-h-8 items-center gap-3"
            >
                <h2 className="font-semibold text-2xl">{getAnimeListStatusLabel(type)}</h2>
                {type === "CURRENT" && <UnwatchedOnlyMenu />}
            </div>
            <LibraryEntries
                entries={entries}
                {...options}
                data-library-collection-list-item-media-card-lazy-grid
                data-list-type={type}
            />
        </section>
    )
})

function UnwatchedOnlyMenu() {
    const [{ continueWatchingOnly }, setFilter] = useAtom(libraryCollectionFilterAtom)
    return (
        <DropdownMenu
            trigger={<IconButton aria-label="List options" intent="gray-basic" size="xs" icon={<Ellipsis />} />}
        >
            <DropdownMenuItem
                onClick={() => setFilter((filter) => ({ ...filter, continueWatchingOnly: !continueWatchingOnly }))}
            >
                {continueWatchingOnly ? "Show all" : "Show unwatched only"}
            </DropdownMenuItem>
        </DropdownMenu>
    )
}
