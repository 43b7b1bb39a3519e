/*
 * Checks filtering, sorting and title search on two small status lists, without rendering
 * anything. The table test runs each set of filters through both the per-list and the single-list
 * function, so that the two can't drift apart. The other tests cover adult content and the search,
 * which runs on lists that are already filtered.
 */
import { expect, test } from "vitest"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { LibraryCollectionList } from "@/core/records/library-collection"
import type { ListStatus } from "@/core/records/list-entry"
import type { CollectionFilters } from "../collection/collection-filters"
import { DETAILED_LIBRARY_DEFAULT_FILTERS } from "./detailed-library-state"
import { filterAsSingleList, filterLists, searchLists } from "./filter-library"

/**
 * Moves `score` out of the anime into `listData`, where a library entry holds it. The added null
 * entry makes each test also prove that filtering copes with null entries.
 */
function list(type: ListStatus, media: (AnimeMedia & { score?: number })[]): LibraryCollectionList {
    const entries = media.map(({ score, ...anime }) => ({ mediaId: anime.id, media: anime, listData: { score } }))
    return { type, status: type, entries: [...entries, null] }
}

/**
 * COMPLETED comes first here although the expected results start with CURRENT, so the tests also
 * cover the reordering of the lists.
 */
const LISTS = [
    list("COMPLETED", [
        { id: 1, title: { userPreferred: "Biscuits" }, format: "MOVIE", synonyms: ["灯台のビスケット"], score: 7 },
        { id: 2, title: { userPreferred: "Ferries" }, format: "TV", genres: ["Drama"], seasonYear: 2024, score: 9 },
    ]),
    list("CURRENT", [
        { id: 3, title: { userPreferred: "Drizzle" }, format: "TV", status: "RELEASING", season: "FALL", score: 8 },
        { id: 4, title: { userPreferred: "Adult" }, isAdult: true },
    ]),
]
/**
 * Maps media IDs to tags. ID 5 matches no entry, so tags of an anime outside the library must do
 * no harm.
 */
const TAGS = { 1: ["Food"], 2: ["Ships", "Food"], 3: ["Rain"], 4: ["Adults only", "Rain"], 5: ["Not in the library"] }

const titles = (entries: { media?: AnimeMedia | null }[]) =>
    entries.map(({ media }) => media?.title?.userPreferred).join(" ")

// Each row holds the changed filters, the expected separate lists and the expected single list.
// With "SCORE_DESC", the scores 9, 8 and 7 give "Ferries Drizzle Biscuits" as one list, but
// Ferries and Biscuits stay in COMPLETED when the lists are separate. Several tags must all match:
// Biscuits has "Food" but not "Ships", so it drops out.
test.each<[Partial<CollectionFilters>, string, string]>([
    [{}, "CURRENT: Drizzle; COMPLETED: Biscuits Ferries", "Biscuits Drizzle Ferries"],
    [{ sorting: "SCORE_DESC" }, "CURRENT: Drizzle; COMPLETED: Ferries Biscuits", "Ferries Drizzle Biscuits"],
    [{ sorting: "TITLE_DESC" }, "CURRENT: Drizzle; COMPLETED: Ferries Biscuits", "Ferries Drizzle Biscuits"],
    [{ format: "TV" }, "CURRENT: Drizzle; COMPLETED: Ferries", "Drizzle Ferries"],
    [{ status: "RELEASING", season: "FALL" }, "CURRENT: Drizzle; COMPLETED: ", "Drizzle"],
    [{ genre: ["Drama"], year: "2024" }, "CURRENT: ; COMPLETED: Ferries", "Ferries"],
    [{ tags: ["Food", "Ships"] }, "CURRENT: ; COMPLETED: Ferries", "Ferries"],
    [
        { format: "", status: "", season: "", year: "", tags: [] },
        "CURRENT: Drizzle; COMPLETED: Biscuits Ferries",
        "Biscuits Drizzle Ferries",
    ],
])("the filters %j keep %s", (changes, inLists, asOne) => {
    // Adult content is off for every row, which is why the entry titled "Adult" appears in no
    // expected result.
    const filters = { ...DETAILED_LIBRARY_DEFAULT_FILTERS, ...changes }
    const known = { showsAdultContent: false, tags: TAGS }
    const lists = filterLists(LISTS, filters, known)
    // A list without matches stays in the result with no entries, hence expectations such as
    // "CURRENT: ;".
    expect(lists.map(({ type, entries }) => `${type}: ${titles(entries)}`).join("; ")).toBe(inLists)
    expect(titles(filterAsSingleList(LISTS, filters, known))).toBe(asOne)
})

test("includes adult anime if adult content is enabled, and shows only adult anime if `isAdult` is set", () => {
    const known = { showsAdultContent: true }
    expect(titles(filterAsSingleList(LISTS, DETAILED_LIBRARY_DEFAULT_FILTERS, known))).toContain("Adult")
    expect(titles(filterAsSingleList(LISTS, { ...DETAILED_LIBRARY_DEFAULT_FILTERS, isAdult: true }, known))).toBe(
        "Adult",
    )
})

// The query occurs only in the synonyms of Biscuits, not in its preferred title. CURRENT stays as
// an empty list, so the result still has two items.
test("finds an anime by its Japanese synonym", () => {
    const lists = filterLists(LISTS, DETAILED_LIBRARY_DEFAULT_FILTERS, { showsAdultContent: false })
    expect(searchLists(lists, "灯台").map(({ entries }) => titles(entries))).toEqual(["", "Biscuits"])
})
