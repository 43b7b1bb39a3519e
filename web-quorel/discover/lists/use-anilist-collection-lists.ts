/*
 * Derives the lists to show from the raw AniList collection in two memoized steps, first grouping
 * and filtering, then the title search. A new search title therefore reruns only the second step.
 * The request is returned as well, so callers can show its state.
 */
import { useMemo } from "react"
import type { EntryType } from "@/core/records/list-entry"
import { useServerStatus } from "@/core/state/server-status"
import {
    type CollectionFilters,
    DEFAULT_LIST_FILTERS,
    filterAnilistListEntries,
    filterEntriesByTitle,
} from "@/library/collection/collection-filters"
import { type AnilistCollectionLists, type AnilistListGroup, groupAnilistLists } from "./anilist-list-groups"
import { type RawAnilistLists, useRawAnilistLists } from "./use-raw-anilist-lists"

/** Returns the user's AniList lists of one media type, filtered, searched and sorted. */
export function useAnilistCollectionLists(
    searchTitle: string,
    type: EntryType,
    filters: CollectionFilters = DEFAULT_LIST_FILTERS,
): AnilistCollectionLists & Pick<RawAnilistLists, "request"> {
    const { request, tags: allTags } = useRawAnilistLists(type)
    const collection = request.data
    // A missing status or setting counts as off.
    const showsAdultContent = !!useServerStatus()?.settings?.anilist?.enableAdultContent
    // Stays undefined without a tag filter, so that tags arriving later don't rerun the filtering.
    const tags = filters.tags?.length ? allTags : undefined

    // `filters` is compared by reference, so a caller that builds a new object on each render
    // loses the benefit.
    const narrowed = useMemo(
        () =>
            groupAnilistLists(collection, (entries) =>
                filterAnilistListEntries(entries, filters, showsAdultContent, tags),
            ),
        [collection, filters, showsAdultContent, tags],
    )
    const found = useMemo(() => {
        // Lists without a match stay in the result with no entries.
        const search = (list: AnilistListGroup) => ({
            ...list,
            entries: filterEntriesByTitle(list.entries, searchTitle),
        })
        return { statusLists: narrowed.statusLists.map(search), customLists: narrowed.customLists.map(search) }
    }, [narrowed, searchTitle])
    return { ...found, request }
}
