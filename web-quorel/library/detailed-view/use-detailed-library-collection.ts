/*
 * Turns the loaded collection into what the detailed library shows. The data passes through two
 * memoized stages: filtering and sorting first, then the title search. Typing a title therefore
 * repeats only the cheaper second stage. The filters, the query and the selected list come from
 * shared state, so the controls that change them need no props from here.
 */
import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { useGetRawAnimeCollectionTags } from "@/core/api/anilist"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import { useGetContinuityWatchHistory } from "@/core/api/continuity"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import { useServerStatus } from "@/core/state/server-status"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { filterEntriesByTitle } from "../collection/collection-filters"
import { collectGenres } from "../collection/library-status-lists"
import { useEpisodeAirDates } from "../collection/use-episode-air-dates"
import { detailedLibrarySelectedListAtom, detailedLibraryTitleQueryAtom } from "./detailed-library-state"
import { filterAsSingleList, filterLists, searchLists } from "./filter-library"
import { useDetailedLibraryFilters } from "./use-detailed-library-filters"

/** Don't refetch, because the home screen has already loaded this data. */
const AS_LOADED = { refetchOnMount: false }

/**
 * One shared array, so the search memo sees the same reference on every render while the single
 * list isn't needed.
 */
const NONE: LibraryCollectionEntry[] = []

/** Returns the library, filtered, searched and sorted. Unlike `useLibraryCollection`, doesn't add streamed anime. */
export function useDetailedLibraryCollection() {
    const { data: collection } = useGetLibraryCollection(AS_LOADED)
    const { data: watchHistory } = useGetContinuityWatchHistory(AS_LOADED)
    const { data: tags } = useGetRawAnimeCollectionTags()
    // False until the server status has loaded, so adult anime stay hidden in the meantime.
    const showsAdultContent = !!useServerStatus()?.settings?.anilist?.enableAdultContent
    const airings = useEpisodeAirDates(collection?.continueWatchingList)
    // Debounced because each change filters the whole library again.
    const filters = useDebounce(useDetailedLibraryFilters().filters)
    const titleQuery = useAtomValue(detailedLibraryTitleQueryAtom)
    const isInOnePiece = useAtomValue(detailedLibrarySelectedListAtom) === "all"

    const lists = collection?.lists
    // Memoized because both filter steps depend on this object. A new one on each render would
    // make their memos useless.
    const known = useMemo(
        () => ({ showsAdultContent, airings, watchHistory, tags }),
        [showsAdultContent, airings, watchHistory, tags],
    )
    const filteredLists = useMemo(() => filterLists(lists, filters, known), [lists, filters, known])
    // Merging and sorting all entries is skipped unless the "all" list is selected.
    const filteredEntries = useMemo(
        () => (isInOnePiece ? filterAsSingleList(lists, filters, known) : NONE),
        [isInOnePiece, lists, filters, known],
    )

    // The genres below are also collected from this result, so they follow the filters and the
    // search even while the single list is shown.
    const libraryCollectionList = useMemo(() => searchLists(filteredLists, titleQuery), [filteredLists, titleQuery])
    return {
        libraryCollectionList,
        /** All matching entries as a single list. Empty unless the "All" tab is selected. */
        libraryEntries: useMemo(() => filterEntriesByTitle(filteredEntries, titleQuery), [filteredEntries, titleQuery]),
        libraryGenres: useMemo(() => collectGenres(libraryCollectionList), [libraryCollectionList]),
    }
}
