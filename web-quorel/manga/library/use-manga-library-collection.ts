import { useAtomValue, useSetAtom } from "jotai"
import { useEffect, useMemo } from "react"
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { useGetMangaCollection, useGetMangaLatestChapterNumbersMap } from "@/core/api/manga"
import type { ListStatus } from "@/core/records/list-entry"
import type { MangaCollectionEntry, MangaCollectionList, MangaMedia } from "@/core/records/manga"
import { useThemeSettings } from "@/core/state/theme-settings"
import { filterCollectionEntries, filterMangaCollectionEntries } from "@/library/collection/collection-filters"
import { collectGenres, selectStatusLists } from "@/library/collection/library-status-lists"
import { useStoredMangaFilters } from "../preferences/active-manga-filters"
import { mangaLibraryChapterInfoAtom } from "../preferences/manga-library-chapter-info"
import { useMangaProvidersInUse } from "../preferences/use-manga-providers-in-use"
import { mangaLibraryParamsAtom } from "./manga-library-params"

/** A list in the manga library, with its entries filtered and sorted. */
export interface MangaStatusList extends MangaCollectionList {
    entries: MangaCollectionEntry[]
}

export interface MangaLibraryCollection {
    lists: MangaStatusList[]
}

const SHOWN_TYPES: ListStatus[] = ["CURRENT", "PAUSED", "PLANNING"]

/** A stable reference, so that dependent effects and memos don't run again. */
const NONE: never[] = []

/**
 * Returns the user's manga by status, filtered and sorted. Also stores the data with which manga cards count unread
 * chapters.
 */
export function useMangaLibraryCollection() {
    const request = useGetMangaCollection()
    const { data } = request
    const { data: latestChapterNumbers } = useGetMangaLatestChapterNumbersMap()
    const { data: installed } = useListMangaProviderExtensions()
    const storedProviders = useMangaProvidersInUse(installed)
    const storedFilters = useStoredMangaFilters(installed, storedProviders)

    const setChapterInfo = useSetAtom(mangaLibraryChapterInfoAtom)
    useEffect(() => {
        if (latestChapterNumbers) setChapterInfo({ latestChapterNumbers, storedProviders, storedFilters })
    }, [latestChapterNumbers, storedProviders, storedFilters, setChapterInfo])

    const { mangaLibraryCollectionDefaultSorting: sorting } = useThemeSettings()
    const params = useAtomValue(mangaLibraryParamsAtom)
    const lists = data?.lists ?? NONE
    const isThere = data !== undefined

    const mangaCollection = useMemo(() => {
        const select = (entries: MangaCollectionList["entries"], unreadOnly: boolean) => {
            // Genres only apply to `filteredMangaCollection`.
            const filters = { ...params, genre: null, sorting, unreadOnly }
            const facts = [storedProviders, storedFilters, latestChapterNumbers] as const
            return filterMangaCollectionEntries(entries, filters, true, ...facts)
        }
        return selectMangaLists(isThere, lists, (entries) => {
            const unread = params.unreadOnly ? select(entries, true) : []
            // If no manga in the list has unread chapters, show the whole list.
            return unread.length > 0 ? unread : select(entries, false)
        })
    }, [isThere, lists, params, sorting, storedProviders, storedFilters, latestChapterNumbers])

    const filteredMangaCollection = useMemo(() => {
        const filters = { ...params, sorting }
        return selectMangaLists(isThere, lists, (entries) => filterCollectionEntries(entries, filters, true))
    }, [isThere, lists, params, sorting])

    return {
        request,
        /** Genres of all manga in the user's lists, including lists that aren't shown. */
        genres: useMemo(() => collectGenres(lists), [lists]),
        hasManga: lists.some(({ entries }) => !!entries?.length),
        mangaCollection,
        shownManga: useMemo(() => collectMedia(mangaCollection), [mangaCollection]),
        /** Manga with the selected genres, even if they have no unread chapters. */
        filteredMangaCollection,
        /**
         * Genres of the manga in `filteredMangaCollection`. Adding any other genre to the filter would leave no manga.
         */
        mangaCollectionGenres: useMemo(
            () => collectGenres(filteredMangaCollection?.lists ?? []),
            [filteredMangaCollection],
        ),
        storedProviders,
        storedFilters,
    }
}

function selectMangaLists(
    isThere: boolean,
    lists: MangaCollectionList[],
    filterEntries: (entries: MangaCollectionList["entries"]) => MangaCollectionEntry[],
): MangaLibraryCollection | undefined {
    return isThere ? { lists: selectStatusLists(lists, filterEntries, SHOWN_TYPES) } : undefined
}

function collectMedia(collection: MangaLibraryCollection | undefined): MangaMedia[] {
    return collection?.lists.flatMap(({ entries }) => entries.flatMap(({ media }) => media ?? [])) ?? NONE
}
