/*
 * Combines the library collection, the watch history, the settings and the user's filters into
 * what the library shows. Streamed anime are merged into the lists first, and two versions of the
 * lists by status are then derived from the result. The version without most filters supplies the
 * entries for sorting the episodes to continue with, and the filtered one supplies the genres. The
 * steps are memoised on the parts they read, so that a response that changes only other parts
 * doesn't sort the lists again.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { useEffect, useMemo } from "react"
import { useGetLibraryCollection } from "@/core/api/anime-collection"
import { useGetContinuityWatchHistory } from "@/core/api/continuity"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type {
    LibraryCollection,
    LibraryCollectionList,
    UnknownGroup,
    UnmatchedGroup,
} from "@/core/records/library-collection"
import type { LocalFile } from "@/core/records/local-file"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { useServerStatus } from "@/core/state/server-status"
import { useThemeSettings } from "@/core/state/theme-settings"
import type { ShownRequest } from "@/ui/feedback/request-content"
import { sortContinueWatchingEpisodes } from "../continue-watching/continue-watching-sorting"
import { DEFAULT_COLLECTION_FILTERS, filterAnimeCollectionEntries } from "./collection-filters"
import { libraryCollectionFilterAtom } from "./library-collection-filter"
import { addStreamedAnime, collectGenres, type LibraryStatusList, selectStatusLists } from "./library-status-lists"
import { useEpisodeAirDates } from "./use-episode-air-dates"

/** A constant, because a new empty array on every render would make dependent hooks run again. */
const NONE: never[] = []

export interface LibraryCollectionViewModel {
    isLoading: boolean
    /** True if the request failed and there is no earlier response to show. */
    hasFailed: boolean
    request: ShownRequest<unknown>
    /** The lists by status. Ignores the user's filters, except `continueWatchingOnly`. */
    libraryCollectionList: LibraryStatusList[]
    /** The lists by status, with the user's filters applied. */
    filteredLibraryCollectionList: LibraryStatusList[]
    /** Genres in the filtered lists, offered as further filters. */
    libraryGenres: string[]
    /**
     * Local and streamed episodes together, sorted by their own setting.
     */
    continueWatchingList: AnimeEntryEpisode[]
    unmatchedLocalFiles: LocalFile[]
    ignoredLocalFiles: LocalFile[]
    unmatchedGroups: UnmatchedGroup[]
    unknownGroups: UnknownGroup[]
    /**
     * Includes streamed anime that also have local files.
     */
    streamingMediaIds: number[]
    /**
     * Refers to `libraryCollectionList`, so it is false for a library that has only types that
     * aren't shown, such as "REPEATING".
     */
    hasEntries: boolean
    /** True if no anime in `libraryCollectionList` has local files. */
    isStreamingOnly: boolean
    /**
     * Unlike the two flags above, this is read from the merged lists, before types and adult anime
     * are left out.
     */
    isCovenaLibrary: boolean
}

/** Returns the anime library, including streamed anime. Also stores this collection in `libraryCollectionAtom`. */
export function useLibraryCollection(): LibraryCollectionViewModel {
    const request = useGetLibraryCollection()
    const { data, isLoading, isLoadingError } = request
    const { data: watchHistory } = useGetContinuityWatchHistory()
    const lists = useMergedLists(data)
    const statusLists = useStatusLists(lists, data, watchHistory)
    const { libraryCollectionList, filteredLibraryCollectionList } = statusLists
    const streamedAnime = data?.stream?.anime

    // Some of these values come from hooks, so there must be no early return above, not even while
    // loading.
    return {
        isLoading,
        hasFailed: isLoadingError,
        request,
        ...statusLists,
        libraryGenres: useMemo(() => collectGenres(filteredLibraryCollectionList), [filteredLibraryCollectionList]),
        continueWatchingList: useContinueWatchingList(data, libraryCollectionList, watchHistory),
        unmatchedLocalFiles: data?.unmatchedLocalFiles ?? NONE,
        ignoredLocalFiles: data?.ignoredLocalFiles ?? NONE,
        unmatchedGroups: data?.unmatchedGroups ?? NONE,
        unknownGroups: data?.unknownGroups ?? NONE,
        streamingMediaIds: useMemo(() => streamedAnime?.flatMap(({ id }) => id ?? []) ?? NONE, [streamedAnime]),
        hasEntries: libraryCollectionList.some(({ entries }) => entries.length > 0),
        isStreamingOnly: !libraryCollectionList.some(({ entries }) => entries.some(({ libraryData }) => libraryData)),
        isCovenaLibrary: lists.some(({ entries }) => !!entries?.some((entry) => entry?.covenaLibraryData)),
    }
}

type Collection = LibraryCollection | null | undefined
type WatchHistory = ContinuityWatchHistory | null | undefined

function useMergedLists(collection: Collection): LibraryCollectionList[] {
    const { lists, stream } = collection ?? {}
    const { anime, listData } = stream ?? {}
    // Depends on the parts instead of the whole collection. React Query keeps the references of
    // unchanged parts of a response, so a change to the episodes alone doesn't merge the lists
    // again.
    const mergedLists = useMemo(() => addStreamedAnime(lists, anime, listData), [lists, anime, listData])

    const setLibraryCollection = useSetAtom(libraryCollectionAtom)
    useEffect(() => {
        // Without a response, the atom keeps its earlier value.
        if (collection) setLibraryCollection({ ...collection, lists: mergedLists })
    }, [collection, mergedLists, setLibraryCollection])

    return mergedLists
}

function useStatusLists(lists: LibraryCollectionList[], collection: Collection, watchHistory: WatchHistory) {
    // Determines the order in both versions of the lists, and replaces the `sorting` in the
    // filter.
    const { animeLibraryCollectionDefaultSorting: sorting } = useThemeSettings()
    const { showsAdultContent } = useAdultContentSettings()
    const filter = useAtomValue(libraryCollectionFilterAtom)
    const { continueWatchingOnly } = filter
    const ownAirings = useEpisodeAirDates(collection?.continueWatchingList)
    const streamedAirings = useEpisodeAirDates(collection?.stream?.continueWatchingList)

    // Uses only `continueWatchingOnly` from the filter, so selecting a genre doesn't compute these
    // lists again.
    const libraryCollectionList = useMemo(() => {
        const airings = [...ownAirings, ...streamedAirings]
        return selectStatusLists(lists, (entries) => {
            // May run twice for a list: first with the user's `continueWatchingOnly`, then without
            // it if nothing was left.
            const select = (isFiltered: boolean) => {
                const filters = { ...DEFAULT_COLLECTION_FILTERS, sorting, continueWatchingOnly: isFiltered }
                return filterAnimeCollectionEntries(entries, filters, showsAdultContent, airings, watchHistory)
            }
            // Decided for each list separately. If only a current anime has an episode to continue
            // with, "CURRENT" is narrowed to it, while "COMPLETED" stays whole.
            const selected = select(continueWatchingOnly)
            // If no anime in the list has an episode to continue with, show the whole list.
            return selected.length === 0 && continueWatchingOnly ? select(false) : selected
        })
    }, [lists, ownAirings, streamedAirings, sorting, continueWatchingOnly, showsAdultContent, watchHistory])

    const filteredLibraryCollectionList = useMemo(() => {
        const filters = { ...filter, sorting }
        // Don't pass an empty list. `continueWatchingOnly` would then hide all anime, which would also leave no genres
        // to filter by.
        const airings = ownAirings.length > 0 ? ownAirings : undefined
        // There is no fallback here: a list without matches stays, with no entries.
        return selectStatusLists(lists, (entries) =>
            filterAnimeCollectionEntries(entries, filters, showsAdultContent, airings, watchHistory),
        )
    }, [lists, ownAirings, sorting, filter, showsAdultContent, watchHistory])

    return { libraryCollectionList, filteredLibraryCollectionList }
}

function useContinueWatchingList(
    collection: Collection,
    statusLists: LibraryStatusList[],
    watchHistory: WatchHistory,
): AnimeEntryEpisode[] {
    const { continueWatchingDefaultSorting: sorting } = useThemeSettings()
    const { showsAdultContent, blursAdultContent } = useAdultContentSettings()
    const ownEpisodes = collection?.continueWatchingList
    const streamedEpisodes = collection?.stream?.continueWatchingList

    return useMemo(() => {
        const episodes = [...(ownEpisodes ?? []), ...(streamedEpisodes ?? [])]
        // These lists ignore the selected genres, so a genre filter doesn't affect the order of
        // the episodes.
        const entries = statusLists.flatMap((list) => list.entries)
        const sorted = sortContinueWatchingEpisodes(episodes, sorting, entries, watchHistory)
        // Blurring alone is enough to remove episodes. The strict comparison also removes those
        // whose `isAdult` is unknown or whose anime is missing.
        return showsAdultContent && !blursAdultContent
            ? sorted
            : sorted.filter(({ baseAnime }) => baseAnime?.isAdult === false)
    }, [ownEpisodes, streamedEpisodes, sorting, statusLists, watchHistory, showsAdultContent, blursAdultContent])
}

/**
 * Both are false until the server status is known, so adult anime are hidden at first.
 */
function useAdultContentSettings() {
    const { enableAdultContent, blurAdultContent } = useServerStatus()?.settings?.anilist ?? {}
    return { showsAdultContent: !!enableAdultContent, blursAdultContent: !!blurAdultContent }
}
