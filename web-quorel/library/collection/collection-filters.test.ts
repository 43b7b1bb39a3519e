import { expect, test } from "vitest"
import type { AnilistListEntry } from "@/core/records/anilist-collection"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import {
    type CollectionFilters,
    DEFAULT_COLLECTION_FILTERS,
    filterAnilistListEntries,
    filterAnimeCollectionEntries,
    filterCollectionEntries,
    filterEntriesByTitle,
    filterMangaCollectionEntries,
} from "./collection-filters"

let lastId = 0

function entry(
    title: string | null,
    listData: LibraryCollectionEntry["listData"] = {},
    media: AnimeMedia = {},
    library: Partial<LibraryCollectionEntry> = {},
): LibraryCollectionEntry {
    return { media: { id: ++lastId, title: { userPreferred: title }, ...media }, listData, ...library }
}

function titles(entries: { media?: AnimeMedia | null }[]): string {
    return entries.map(({ media }) => media?.title?.userPreferred ?? "?").join(" ")
}

function withFilters(filters: Partial<CollectionFilters>): CollectionFilters {
    return { ...DEFAULT_COLLECTION_FILTERS, ...filters }
}

test.each<[Partial<CollectionFilters>, string]>([
    [{}, "C B A"],
    [{ format: "TV" }, "C A"],
    [{ format: "", genre: [], tags: [], year: "" }, "C B A"],
    [{ genre: ["Drama", "Action"] }, "C"],
    [{ tags: ["Pirates"] }, "A"],
    [{ year: "2020" }, "B A"],
    [{ season: "FALL", status: "FINISHED" }, "B"],
    [{ isAdult: true }, "X"],
])("the filters %o keep %s", (filters, expected) => {
    const entries = [
        entry("A", {}, { id: 1, format: "TV", genres: ["Action"], seasonYear: 2020 }),
        null,
        entry("B", {}, { format: "MOVIE", startDate: { year: 2020 }, season: "FALL", status: "FINISHED" }),
        entry("C", {}, { format: "TV", genres: ["Action", "Comedy", "Drama"], season: "FALL" }),
        entry("X", {}, { isAdult: true }),
    ]
    const selection = withFilters({ sorting: "", ...filters })
    expect(titles(filterCollectionEntries(entries, selection, !!filters.isAdult, { 1: ["Pirates"] }))).toBe(expected)
    if (filters.isAdult) expect(filterCollectionEntries(entries, selection, false)).toEqual([])
})

test("ignores the tag filter without tag data, and returns an empty list without entries", () => {
    const filters = withFilters({ tags: ["Pirates"] })
    expect(filterCollectionEntries([entry("A")], filters, true)).toHaveLength(1)
    expect(filterCollectionEntries(undefined, filters, true)).toEqual([])
})

/**
 * "?" is the entry without a title. Entries with the same sort value are ordered by title: from A to Z if the sorting
 * ends in "_DESC", otherwise from Z to A.
 */
test.each([
    [undefined, "? b F E D C A"],
    ["CREATED_AT", "? b F E D C A"],
    ["TITLE", "A b C D E F ?"],
    ["TITLE_DESC", "F E D C b A ?"],
    ["SCORE_DESC", "C D A E F b ?"],
    ["SCORE", "A D C ? b F E"],
    ["AUDIENCE_SCORE_DESC", "F A C D E b ?"],
    ["AUDIENCE_SCORE", "A F ? b E D C"],
    ["PROGRESS_DESC", "D A C E F b ?"],
    ["PROGRESS", "? b F E C A D"],
    ["START_DATE_DESC", "E D A C F b ?"],
    ["START_DATE", "D E ? b F C A"],
    ["END_DATE_DESC", "D E"],
    ["END_DATE", "E D"],
    ["RELEASE_DATE_DESC", "A C F"],
    ["RELEASE_DATE", "F C A"],
    ["CREATED_AT_DESC", "F E A C D b ?"],
    ["UPDATED_AT_DESC", "E A C D F b ?"],
])("the sorting %s orders entries from the library and from AniList as %s", (sorting, expected) => {
    const listEntries: AnilistListEntry[] = [
        { media: { title: { userPreferred: "A" }, meanScore: 60, startDate: { year: 2021, month: 1 } }, score: 50 },
        { media: { title: { userPreferred: "b" }, startDate: { year: 2021 } }, score: 0 },
        { media: { title: { userPreferred: "C" }, startDate: { year: 2020, month: 12, day: 31 } }, score: 90 },
        {
            media: { title: { userPreferred: "D" } },
            score: 90,
            progress: 3,
            startedAt: { year: 2020, month: 2, day: 1 },
            completedAt: { year: 2022, month: 1, day: 9 },
        },
        {
            media: { title: { userPreferred: "E" } },
            startedAt: { year: 2020, month: 10, day: 1 },
            completedAt: { year: 2021, month: 11, day: 10 },
            createdAt: 8,
            updatedAt: 9,
        },
        {
            media: { title: { userPreferred: "F" }, meanScore: 90, startDate: { year: 2020, month: 2 } },
            completedAt: { year: 2021 },
            createdAt: 9,
        },
        { media: { id: 7 } },
    ]
    const filters = withFilters({ sorting })
    expect(titles(filterAnilistListEntries(listEntries, filters, true))).toBe(expected)

    const entries = listEntries.map(({ media, startedAt, completedAt, ...listData }) => ({
        media,
        listData: { ...listData, startedAt: toText(startedAt), completedAt: toText(completedAt) },
    }))
    expect(titles(filterCollectionEntries(entries, filters, true))).toBe(expected)
})

function toText(date: AnilistListEntry["startedAt"]): string | undefined {
    return date?.day ? new Date(Date.UTC(date.year ?? 0, (date.month ?? 0) - 1, date.day)).toISOString() : undefined
}

test.each([
    ["AIRDATE", "old new undated streamed local finished behind"],
    ["AIRDATE_DESC", "new old behind finished local streamed undated"],
    ["UNWATCHED_EPISODES", "behind finished local streamed undated old new"],
    ["UNWATCHED_EPISODES_DESC", "streamed local finished new old undated behind"],
    ["LAST_WATCHED", "local streamed undated old new finished behind"],
    ["LAST_WATCHED_DESC", "streamed local behind finished new old undated"],
])("sorts anime by %s", (sorting, expected) => {
    const local = (unwatchedCount: number) => ({ libraryData: { mainFileCount: 12, unwatchedCount } })
    const entries = [
        entry("new", { progress: 12 }, { id: 101, episodes: 12 }),
        entry("old", { progress: 12 }, { id: 102, episodes: 12 }),
        entry("undated", {}, { id: 103 }),
        entry("local", { progress: 1 }, { id: 104, episodes: 24 }, local(3)),
        // This anime has no main files, so its unwatched episodes are counted from the user's progress.
        entry("streamed", { progress: 2 }, { id: 105, nextAiringEpisode: { episode: 11 } }, { libraryData: {} }),
        entry("behind", { progress: 5 }, { id: 106 }),
        entry("finished", { progress: 12 }, { id: 107, episodes: 12 }, { covenaLibraryData: local(0).libraryData }),
    ]
    const episodes = [
        { baseAnime: { id: 102 }, episodeMetadata: { airDate: "2024-01-05" } },
        { baseAnime: { id: 101 }, episodeMetadata: { airDate: "2024-10-05" } },
        { baseAnime: { id: 102 }, episodeMetadata: { airDate: "2025-01-12" } },
        { baseAnime: { id: 103 } },
    ]
    const history = { 104: { timeUpdated: "2024-01-01T10:00:00Z" }, 105: { timeUpdated: "2024-02-01T10:00:00Z" } }
    expect(titles(filterAnimeCollectionEntries(entries, withFilters({ sorting }), true, episodes, history))).toBe(
        expected,
    )
})

test("keeps only anime in the continue-watching list, once that list has loaded", () => {
    const entries = [entry("A", {}, { id: 201 }), entry("B", {}, { id: 202 })]
    const filters = withFilters({ continueWatchingOnly: true })
    expect(titles(filterAnimeCollectionEntries(entries, filters, true, [{ baseAnime: { id: 202 } }]))).toBe("B")
    expect(titles(filterAnimeCollectionEntries(entries, filters, true))).toBe("A B")
})

test.each<[Partial<CollectionFilters>, string, string]>([
    [{ sorting: "UNREAD_CHAPTERS" }, "read few many unknown", "unknown read many few"],
    [{ sorting: "UNREAD_CHAPTERS_DESC" }, "many few read unknown", "unknown read many few"],
    [{ sorting: "TITLE", unreadOnly: true }, "few many", ""],
])(
    'filtering and sorting manga with %o returns "%s", or "%s" until the chapters have loaded',
    (filters, expected, expectedBefore) => {
        const entries = [
            entry("few", { progress: 8 }, { id: 301 }),
            entry("many", {}, { id: 302 }),
            entry("read", { progress: 20 }, { id: 303 }),
            entry("unknown", {}, { id: 304 }),
        ]
        const providers = { 301: "a", 302: "a", 303: "a" }
        const chapters = [{ provider: "a", number: 10 }]
        const latest = { 301: chapters, 302: chapters, 303: chapters }
        const selection = withFilters(filters)
        expect(titles(filterMangaCollectionEntries(entries, selection, true, providers, {}, latest))).toBe(expected)
        expect(titles(filterMangaCollectionEntries(entries, selection, true, providers, {}))).toBe(expectedBefore)
    },
)

test("finds a title by its synonyms, regardless of case, extra spaces and the kind of apostrophe", () => {
    const entries = [
        entry("Sora yori mo Tooi Basho", {}, { synonyms: ["A Place Further than the Universe’s End"] }),
        entry("Hyouka"),
        entry(null),
    ]
    expect(filterEntriesByTitle(entries, "  PLACE   further ")).toEqual([entries[0]])
    expect(filterEntriesByTitle(entries, "universe's")).toEqual([entries[0]])
    expect(filterEntriesByTitle(entries, " ")).toEqual([entries[0], entries[1]])
    expect(filterEntriesByTitle(entries, "")).toBe(entries)
})
