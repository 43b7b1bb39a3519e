import { toSearchable } from "@/core/browser/comparable-text"
import type { AnilistCollectionTags, AnilistListEntry } from "@/core/records/anilist-collection"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import type { MangaCollectionEntry, MangaLatestChapterNumbersMap } from "@/core/records/manga"
import type { MangaEntryProviders } from "@/manga/preferences/manga-preferences"
import { type ActiveMangaFilters, getMangaUnreadChapterCount } from "@/manga/preferences/manga-unread-chapter-count"
import {
    type CollectionEntry,
    type Sorting,
    sortAnilistListEntries,
    sortByAnimeOnlyValue,
    sortCollectionEntries,
} from "./collection-sorting"
import { sortByKey } from "./sort-by-key"

/** Filters and sorting of a media list. A filter that is missing or empty has no effect. */
export interface CollectionFilters {
    /** Value of a sorting option, such as "SCORE_DESC". */
    sorting?: Sorting
    /** Only media with all of these genres match. */
    genre?: string[] | null
    /** Only media with all of these tags match. Ignored if the filter function doesn't receive the media's tags. */
    tags?: string[] | null
    status?: string | null
    format?: string | null
    season?: string | null
    /** Year of the media's season or of its start date. */
    year?: number | string | null
    /** If true, only adult media match. */
    isAdult: boolean
    /**
     * If true, only anime in the continue-watching list match. Ignored if the filter function doesn't receive that
     * list.
     */
    continueWatchingOnly: boolean
    /** If true, only manga that are known to have unread chapters match. */
    unreadOnly?: boolean
}

export const DEFAULT_COLLECTION_FILTERS: CollectionFilters = {
    sorting: "SCORE_DESC",
    genre: null,
    tags: null,
    status: null,
    format: null,
    season: null,
    year: null,
    isAdult: false,
    continueWatchingOnly: false,
}

export const DEFAULT_LIST_FILTERS: CollectionFilters = { ...DEFAULT_COLLECTION_FILTERS }

/** Whether the sorting or a filter differs from the defaults. Ignores `continueWatchingOnly` and `unreadOnly`. */
export function differsFromDefault(
    filters: CollectionFilters,
    { sorting: defaultSorting }: CollectionFilters,
): boolean {
    const { sorting, genre, tags, status, format, season, year, isAdult } = filters
    return (
        (!!sorting && sorting !== defaultSorting) ||
        [genre, tags].some((names) => names?.length) ||
        [status, format, season, year, isAdult].some(Boolean)
    )
}

type Entries<Entry> = (Entry | null)[] | null | undefined

/** Filters and sorts entries of the anime library or the manga collection. */
export function filterCollectionEntries<Entry extends CollectionEntry>(
    entries: Entries<Entry>,
    filters: CollectionFilters,
    adultContentEnabled: boolean,
    tags?: AnilistCollectionTags | null,
): Entry[] {
    return sortCollectionEntries(keepMatching(entries, filters, adultContentEnabled, tags), filters.sorting)
}

/** Filters and sorts entries of the user's lists in AniList's format. */
export function filterAnilistListEntries<Entry extends AnilistListEntry>(
    entries: Entries<Entry>,
    filters: CollectionFilters,
    adultContentEnabled: boolean,
    tags?: AnilistCollectionTags | null,
): Entry[] {
    return sortAnilistListEntries(keepMatching(entries, filters, adultContentEnabled, tags), filters.sorting)
}

export function filterAnimeCollectionEntries<Entry extends LibraryCollectionEntry>(
    entries: Entries<Entry>,
    filters: CollectionFilters,
    adultContentEnabled: boolean,
    continueWatchingList?: AnimeEntryEpisode[] | null,
    watchHistory?: ContinuityWatchHistory | null,
    tags?: AnilistCollectionTags | null,
): Entry[] {
    let kept = filterCollectionEntries(entries, filters, adultContentEnabled, tags)
    if (filters.continueWatchingOnly && continueWatchingList) {
        const continued = new Set(continueWatchingList.map(({ baseAnime }) => baseAnime?.id))
        kept = kept.filter(({ media }) => continued.has(media?.id))
    }
    return sortByAnimeOnlyValue(kept, filters.sorting, continueWatchingList ?? [], watchHistory)
}

/**
 * The filter `unreadOnly` needs the last three arguments to count unread chapters. If one is missing, it excludes all
 * manga.
 */
export function filterMangaCollectionEntries<Entry extends MangaCollectionEntry>(
    entries: Entries<Entry>,
    filters: CollectionFilters,
    adultContentEnabled: boolean,
    storedProviders?: MangaEntryProviders | null,
    storedFilters?: ActiveMangaFilters | null,
    latestChapterNumbers?: MangaLatestChapterNumbersMap | null,
): Entry[] {
    const kept = filterCollectionEntries(entries, filters, adultContentEnabled)
    if (!storedProviders || !storedFilters || !latestChapterNumbers) return filters.unreadOnly ? [] : kept

    const countUnread = ({ media, listData }: Entry): number | undefined => {
        const progress = listData?.progress ?? 0
        const count = getMangaUnreadChapterCount(
            media?.id,
            progress,
            latestChapterNumbers,
            storedProviders,
            storedFilters,
        )
        return count.known ? count.unread : undefined
    }
    const unread = filters.unreadOnly ? kept.filter((entry) => countUnread(entry)) : kept
    if (filters.sorting === "UNREAD_CHAPTERS") return sortByKey(unread, countUnread)
    if (filters.sorting === "UNREAD_CHAPTERS_DESC") return sortByKey(unread, countUnread, { descending: true })
    return unread
}

/** Returns the entries whose title or synonyms contain the query. */
export function filterEntriesByTitle<Entry extends { media?: AnimeMedia | null }>(
    entries: Entry[] | null | undefined,
    query: string,
): Entry[] {
    if (!entries || !query) return entries ?? []
    const wanted = toSearchable(query).trim().replace(/\s+/g, " ")
    return entries.filter(({ media }) =>
        [media?.title?.english, media?.title?.userPreferred, media?.title?.romaji, ...(media?.synonyms ?? [])].some(
            (title) => title && toSearchable(title).includes(wanted),
        ),
    )
}

function keepMatching<Entry extends { media?: AnimeMedia | null }>(
    entries: Entries<Entry>,
    filters: CollectionFilters,
    adultContentEnabled: boolean,
    tags: AnilistCollectionTags | null | undefined,
): Entry[] {
    const { format, season, status, isAdult } = filters
    const year = Number(filters.year)

    const matches = (media: AnimeMedia): boolean =>
        (media.isAdult ? adultContentEnabled : !isAdult) &&
        (!format || media.format === format) &&
        (!season || media.season === season) &&
        (!status || media.status === status) &&
        (!year || media.seasonYear === year || media.startDate?.year === year) &&
        hasAll(media.genres, filters.genre) &&
        (!tags || hasAll(tags[media.id ?? 0], filters.tags))

    return (entries ?? []).filter((entry): entry is Entry => !!entry && matches(entry.media ?? {}))
}

function hasAll(present: string[] | null | undefined, wanted: string[] | null | undefined): boolean {
    return !wanted || wanted.every((name) => present?.includes(name))
}
