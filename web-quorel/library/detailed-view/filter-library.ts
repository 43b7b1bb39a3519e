/*
 * Applies the collection filters to library lists, either list by list or with all entries merged
 * into one. Both ways go through the same private function, so they agree on which entries match.
 * The title search is a separate step for lists that are already filtered, which lets callers
 * repeat it without filtering again.
 */
import type { AnilistCollectionTags } from "@/core/records/anilist-collection"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type { LibraryCollectionEntry, LibraryCollectionList } from "@/core/records/library-collection"
import { keepOfferedTags } from "@/discover/filters/offered-tags"
import {
    type CollectionFilters,
    filterAnimeCollectionEntries,
    filterEntriesByTitle,
} from "../collection/collection-filters"
import { type LibraryStatusList, selectStatusLists } from "../collection/library-status-lists"

type Lists = LibraryCollectionList[] | null | undefined

/** Data that filtering and sorting need besides the library entries. */
export interface LibraryFilterData {
    /**
     * Besides admitting adult anime, this decides together with `isAdult` which tags may be used
     * as filters.
     */
    showsAdultContent: boolean
    airings?: AnimeEntryEpisode[]
    watchHistory?: ContinuityWatchHistory | null
    tags?: AnilistCollectionTags | null
}

/**
 * Missing lists count as an empty array, so this can be called before the collection has loaded.
 */
export function filterLists(lists: Lists, filters: CollectionFilters, known: LibraryFilterData): LibraryStatusList[] {
    return selectStatusLists(lists ?? [], (entries) => filterEntries(entries, filters, known))
}

/** Filters and sorts the entries of all lists as a single list. */
export function filterAsSingleList(
    lists: Lists,
    filters: CollectionFilters,
    known: LibraryFilterData,
): LibraryCollectionEntry[] {
    // Sorting happens after merging, so entries from different lists mix. A list with null entries
    // adds nothing.
    return filterEntries(
        lists?.flatMap(({ entries }) => entries ?? []),
        filters,
        known,
    )
}

function filterEntries(
    entries: LibraryCollectionList["entries"],
    filters: CollectionFilters,
    { showsAdultContent, airings, watchHistory, tags }: LibraryFilterData,
): LibraryCollectionEntry[] {
    // The flag is true only if the user filters for adult anime and adult content is enabled. Tags
    // selected earlier that are no longer offered are thus left out, instead of silently narrowing
    // the result. The spread makes a copy, so the caller's filters keep them.
    const wanted = { ...filters, tags: keepOfferedTags(filters.tags, filters.isAdult && showsAdultContent) }
    return filterAnimeCollectionEntries(entries, wanted, showsAdultContent, airings, watchHistory, tags)
}

/**
 * Returns new list objects, because the given lists may be memoized and must not change.
 */
export function searchLists(lists: LibraryStatusList[], titleQuery: string): LibraryStatusList[] {
    return lists.map((list) => ({ ...list, entries: filterEntriesByTitle(list.entries, titleQuery) }))
}
