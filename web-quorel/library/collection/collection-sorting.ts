import { anilistDateToText } from "@/core/api/anilist-dates"
import type { AnilistListEntry } from "@/core/records/anilist-collection"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnilistDate, AnimeMedia } from "@/core/records/anime-media"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import type { EntryListData } from "@/core/records/list-entry"
import { getRemainingEpisodeCount } from "./media-counts"
import { sortByKey } from "./sort-by-key"

/** An entry of the anime library or of the manga collection. */
export interface CollectionEntry {
    media?: AnimeMedia | null
    listData?: EntryListData | null
}

export type Sorting = string | null | undefined

type SortEntries<Base> = <Entry extends Base>(entries: Entry[]) => Entry[]

/** Functions that read the user's list data from an entry. Each entry format needs its own. */
interface ListReader<Entry> {
    readList: (entry: Entry) => Pick<EntryListData, "score" | "progress" | "createdAt" | "updatedAt"> | null | undefined
    readStart: (entry: Entry) => number | string | undefined
    readEnd: (entry: Entry) => number | string | undefined
}

const titleOrder = new Intl.Collator()

export const sortCollectionEntries = createSort<CollectionEntry>({
    readList: ({ listData }) => listData,
    readStart: ({ listData }) => readDate(listData?.startedAt),
    readEnd: ({ listData }) => readDate(listData?.completedAt),
})

export const sortAnilistListEntries = createSort<AnilistListEntry>({
    readList: (entry) => entry,
    readStart: ({ startedAt }) => anilistDateToText(startedAt, 1),
    readEnd: ({ completedAt }) => (isWholeDate(completedAt) ? anilistDateToText(completedAt) : undefined),
})

function createSort<Base extends { media?: AnimeMedia | null }>({ readList, readStart, readEnd }: ListReader<Base>) {
    const readTitle = ({ media }: Base) => media?.title?.userPreferred
    const readScore = (entry: Base) => readList(entry)?.score || undefined
    const readAudienceScore = ({ media }: Base) => media?.meanScore || undefined
    const readProgress = (entry: Base) => readList(entry)?.progress ?? 0
    const readRelease = ({ media }: Base) => toMonthNumber(media?.startDate)

    const sorts: { [sorting: string]: SortEntries<Base> } = {
        TITLE: (entries) => sortByKey(entries, readTitle, { compare: titleOrder.compare }),
        TITLE_DESC: (entries) => sortByKey(entries, readTitle, { compare: (a, b) => titleOrder.compare(b, a) }),
        SCORE: (entries) => sortByKey(entries, readScore),
        SCORE_DESC: (entries) => sortByKey(entries, readScore, { descending: true }),
        AUDIENCE_SCORE: (entries) => sortByKey(entries, readAudienceScore),
        AUDIENCE_SCORE_DESC: (entries) => sortByKey(entries, readAudienceScore, { descending: true }),
        PROGRESS: (entries) => sortByKey(entries, readProgress),
        PROGRESS_DESC: (entries) => sortByKey(entries, readProgress, { descending: true }),
        START_DATE: (entries) => sortByKey(entries, readStart),
        START_DATE_DESC: (entries) => sortByKey(entries, readStart, { descending: true }),
        END_DATE: (entries) => sortByKey(entries, readEnd, { missing: "removed" }),
        END_DATE_DESC: (entries) => sortByKey(entries, readEnd, { missing: "removed", descending: true }),
        RELEASE_DATE: (entries) => sortByKey(entries, readRelease, { missing: "removed" }),
        RELEASE_DATE_DESC: (entries) => sortByKey(entries, readRelease, { missing: "removed", descending: true }),
        CREATED_AT_DESC: (entries) => sortByKey(entries, (entry) => readList(entry)?.createdAt, { descending: true }),
        UPDATED_AT_DESC: (entries) => sortByKey(entries, (entry) => readList(entry)?.updatedAt, { descending: true }),
    }

    /**
     * Entries with the same sort value are ordered by title. If the sorting is unknown, all entries are ordered by
     * title, from Z to A.
     */
    return function sort<Entry extends Base>(entries: Entry[], sorting: Sorting): Entry[] {
        const byTitle = sortByKey(entries, readTitle, { descending: true, missing: "first" })
        return sorts[sorting ?? ""]?.(byTitle) ?? byTitle
    }
}

/** Applies the sortings that only anime have. Returns the entries unchanged for any other sorting. */
export function sortByAnimeOnlyValue<Entry extends LibraryCollectionEntry>(
    entries: Entry[],
    sorting: Sorting,
    episodes: AnimeEntryEpisode[] | undefined,
    watchHistory: ContinuityWatchHistory | null | undefined,
): Entry[] {
    const descending = sorting?.endsWith("_DESC")
    switch (sorting) {
        case "AIRDATE":
        case "AIRDATE_DESC": {
            const airDates = mapAirDates(episodes)
            return sortByKey(entries, ({ media }) => airDates.get(media?.id), { descending })
        }
        case "UNWATCHED_EPISODES":
            return sortByKey(entries, countUnwatched)
        case "UNWATCHED_EPISODES_DESC":
            return sortByKey(entries, (entry) => countUnwatched(entry) ?? 0, { descending })
        case "LAST_WATCHED":
        case "LAST_WATCHED_DESC":
            return sortByKey(entries, ({ media }) => readLastWatched(watchHistory, media), { descending })
        default:
            return entries
    }
}

export function readLastWatched(
    watchHistory: ContinuityWatchHistory | null | undefined,
    media: AnimeMedia | null | undefined,
): string | undefined {
    return watchHistory?.[media?.id ?? 0]?.timeUpdated || undefined
}

/** Maps the ID of each anime to the air date of its first episode in `episodes`. */
function mapAirDates(episodes: AnimeEntryEpisode[] = []): Map<number | null | undefined, string | undefined> {
    const airDates = new Map<number | null | undefined, string | undefined>()
    for (const { baseAnime, episodeMetadata } of episodes) {
        if (!airDates.has(baseAnime?.id)) airDates.set(baseAnime?.id, episodeMetadata?.airDate || undefined)
    }
    return airDates
}

/** Returns undefined instead of 0 for anime without main files, so that ascending order puts them last. */
function countUnwatched({ media, listData, libraryData, covenaLibraryData }: LibraryCollectionEntry) {
    const library = [libraryData, covenaLibraryData].find((data) => data?.mainFileCount)
    return library ? (library.unwatchedCount ?? 0) : getRemainingEpisodeCount(media, listData?.progress) || undefined
}

/** Treats invalid dates as 1970. */
function readDate(text: string | null | undefined): number | undefined {
    return text ? Date.parse(text) || 0 : undefined
}

function isWholeDate(date: AnilistDate | null | undefined): boolean {
    return !!date?.year && !!date.month && !!date.day
}

function toMonthNumber(date: AnilistDate | null | undefined): number | undefined {
    return date?.year && date.month ? date.year * 12 + date.month : undefined
}
