import { useAtom, useAtomValue } from "jotai"
import { Ellipsis } from "lucide-react"
import { memo, useDeferredValue } from "react"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import type { ListStatus } from "@/core/records/list-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { MediaCardLazyGrid } from "@/entry/media-card-lazy-grid"
import { MediaEntryCard } from "@/entry/media-entry-card"
import { getAnimeListStatusLabel } from "@/local-files/list-status-labels"
import { IconButton } from "@/ui/feedback/button"
import { ContentSwap } from "@/ui/layout/content-swap"
import { PageWrapper, type PageWrapperProps } from "@/ui/layout/page-wrapper"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { libraryCollectionFilterAtom } from "./library-collection-filter"
import type { LibraryStatusList } from "./library-collection-lists"
import { LibraryEntryCarousel } from "./library-entry-carousel"
import { LibraryGenreSelector } from "./library-genre-selector"
import { LibraryListsSkeleton } from "./library-lists-skeleton"

type Layout = "grid" | "carousel"

export interface LibraryCollectionListsProps {
    genres: string[]
    collectionList: LibraryStatusList[]
    filteredCollectionList: LibraryStatusList[]
    isLoading: boolean
    streamingMediaIds: number[]
    /** All when absent. */
    showStatuses?: ListStatus[] | null
    type?: Layout
}

const SWAP_MOTION: PageWrapperProps = {
    initial: { opacity: 0, y: 60 },
    animate: { opacity: 1 },
    exit: { opacity: 0, scale: 0.99 },
    transition: { duration: 0.25 },
}

/** Fewer entries need no selection. */
const FEWEST_FOR_GENRES = 3

/** The library by status, or, narrowed to genres, in one piece. */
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
    const isNarrowed = !!useAtomValue(libraryCollectionFilterAtom).genre?.length
    if (isLoading) return <LibraryListsSkeleton type={type} />

    const isShown = (list: LibraryStatusList) => !showStatuses || (!!list.type && showStatuses.includes(list.type))
    const entryCount = collectionList.reduce((count, { entries }) => count + entries.length, 0)
    return (
        <div className="px-gutter py-5">
            {!disableLibraryScreenGenreSelector && entryCount >= FEWEST_FOR_GENRES && (
                <LibraryGenreSelector genres={genres} />
            )}
            <PageWrapper data-library-collection-lists-container>
                <ContentSwap current={isNarrowed}>
                    {(showsNarrowed) =>
                        showsNarrowed ? (
                            <PageWrapper data-library-filtered-lists {...SWAP_MOTION}>
                                <LibraryEntries
                                    entries={filteredCollectionList.filter(isShown).flatMap(({ entries }) => entries)}
                                    streamingMediaIds={streamingMediaIds}
                                    type={type}
                                />
                            </PageWrapper>
                        ) : (
                            <LibraryStatusLists
                                lists={collectionList.filter((list) => isShown(list) && list.entries.length > 0)}
                                streamingMediaIds={streamingMediaIds}
                                type={type}
                            />
                        )
                    }
                </ContentSwap>
            </PageWrapper>
        </div>
    )
})

interface LibraryStatusListsProps {
    lists: LibraryStatusList[]
    streamingMediaIds: number[]
    type: Layout
}

function LibraryStatusLists({ lists: allLists, ...rest }: LibraryStatusListsProps) {
    // The others come right after the first picture of the page.
    const lists = useDeferredValue(allLists, allLists.slice(0, 1))
    return (
        <PageWrapper data-library-collection-lists className="space-y-section" {...SWAP_MOTION}>
            {lists.map((list) => (
                <LibraryCollectionListSection key={list.type} list={list} {...rest} />
            ))}
        </PageWrapper>
    )
}

interface LibraryCollectionListSectionProps {
    list: LibraryStatusList
    streamingMediaIds: number[]
    type: Layout
}

function LibraryCollectionListSection({ list, streamingMediaIds, type }: LibraryCollectionListSectionProps) {
    return (
        <section className="space-y-stack">
            <div
                data-library-collection-list-item-header
                data-list-type={list.type}
                className="flex min-h-8 items-center gap-3"
            >
                <h2 className="font-semibold text-2xl">{getAnimeListStatusLabel(list.type)}</h2>
                {list.type === "CURRENT" && <UnwatchedOnlyMenu />}
            </div>
            <LibraryEntries
                entries={list.entries}
                streamingMediaIds={streamingMediaIds}
                type={type}
                data-library-collection-list-item-media-card-lazy-grid
                data-list-type={list.type}
            />
        </section>
    )
}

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

interface LibraryEntriesProps {
    entries: LibraryCollectionEntry[]
    streamingMediaIds: number[]
    type: Layout
    "data-list-type"?: string | null
    "data-library-collection-list-item-media-card-lazy-grid"?: boolean
}

function LibraryEntries({ entries, streamingMediaIds, type, ...marks }: LibraryEntriesProps) {
    const streamed = new Set(streamingMediaIds)
    const cards = entries.map((entry) => (
        <LibraryCollectionEntryCard
            key={entry.mediaId}
            entry={entry}
            isLocalAmongStreamed={
                streamed.size > 0 && !streamed.has(entry.mediaId ?? 0) && entry.listData?.status === "CURRENT"
            }
        />
    ))
    if (type === "carousel") return <LibraryEntryCarousel>{cards}</LibraryEntryCarousel>
    return (
        <MediaCardLazyGrid itemCount={entries.length} {...marks}>
            {cards}
        </MediaCardLazyGrid>
    )
}

interface LibraryCollectionEntryCardProps {
    entry: LibraryCollectionEntry
    /** Marked, since the others around it have no files. */
    isLocalAmongStreamed: boolean
    containerClassName?: string
}

const LibraryCollectionEntryCard = memo(function LibraryCollectionEntryCard({
    entry: { media, listData, libraryData, covenaLibraryData },
    isLocalAmongStreamed,
    containerClassName,
}: LibraryCollectionEntryCardProps) {
    return (
        <MediaEntryCard
            type="anime"
            media={media}
            listData={listData}
            libraryData={libraryData}
            covenaLibraryData={covenaLibraryData}
            withAudienceScore={false}
            showLibraryBadge={isLocalAmongStreamed}
            containerClassName={containerClassName}
        />
    )
})
