/*
 * Checks how filters become request variables and a heading, without rendering anything. `prepare`
 * takes the same path as the page: it removes hidden filters first, then derives both results from
 * what is left. The tables cover ordinary searches, default statuses, ignored filters and the
 * check for a possible reset.
 */
import { expect, test } from "vitest"
import {
    type AdvancedSearchFilters,
    DEFAULT_FILTERS,
    isAnyFilterSet,
    removeHiddenFilters,
} from "./advanced-search-filters"
import { describeSearch } from "./advanced-search-heading"
import { getAnimeVariables, getMangaVariables } from "./advanced-search-variables"

/**
 * Applies the changes to the default filters, so each case names only what differs. `sort` and
 * `isAdult` are returned separately, because they are present even without any filters.
 */
function prepare(changes: Partial<AdvancedSearchFilters>, showsAdultContent = false) {
    const filters = removeHiddenFilters({ ...DEFAULT_FILTERS, ...changes }, showsAdultContent)
    const variables = filters.type === "anime" ? getAnimeVariables(filters) : getMangaVariables(filters)
    // The round trip through JSON drops undefined values, so `others` holds just the filters that
    // would be sent.
    const { perPage, sort, isAdult, ...others } = JSON.parse(JSON.stringify(variables))
    return { heading: describeSearch(filters), sort, isAdult, others }
}

/**
 * Only "Omegaverse" is expected to be removed when adult content is excluded. "Travel" has to
 * remain.
 */
const ADULT_TAGS = ["Omegaverse", "Travel"]

// The columns are the changes, the heading, the remaining variables and the sorting, which may be
// omitted if it is the default.
test.each<[Partial<AdvancedSearchFilters>, string, object, string[]?]>([
    [{}, "Highest rated shows", {}],
    [{ title: "night bus" }, "Night Bus", { search: "night bus" }, ["SEARCH_MATCH", "SCORE_DESC"]],
    [{ title: "", genre: [], format: "", minScore: "" }, "Highest rated shows", {}],
    [
        { sorting: ["TRENDING_DESC"], genre: ["Action", "Comedy"], season: "SPRING", year: "2024" },
        "Trending Action, Comedy shows from Spring 2024",
        { genres: ["Action", "Comedy"], season: "SPRING", seasonYear: 2024 },
        ["TRENDING_DESC"],
    ],
    [
        { type: "manga", year: "2020", minScore: "8" },
        "Highest rated manga from 2020",
        { year: 2020, averageScore_greater: 8 },
    ],
    [{ genre: ["Drama"], format: "TV" }, "Drama shows", { genres: ["Drama"], format: "TV" }],
])("creates the request for %j, and describes the search as %s", (changes, heading, others, sort = ["SCORE_DESC"]) => {
    expect(prepare(changes)).toEqual({ heading, sort, isAdult: false, others })
})

// Without a chosen status, unreleased media is left out. A chosen one wins, even if it asks for
// exactly that media.
test.each([
    [undefined, ["FINISHED", "RELEASING"]],
    ["NOT_YET_RELEASED", ["NOT_YET_RELEASED"]],
    ["FINISHED", ["FINISHED"]],
])("when sorting by release date with the status %s, requests the statuses %j", (status, expected) => {
    const { others } = prepare({ sorting: ["START_DATE_DESC"], status: status ? [status] : undefined })
    expect(others).toEqual({ status: expected })
})

test.each<[string, Partial<AdvancedSearchFilters>, object]>([
    [
        "anime filters in a manga search",
        { type: "manga", format: "TV", season: "FALL", sorting: ["EPISODES_DESC"] },
        {},
    ],
    ["manga filters in an anime search", { format: "ONE_SHOT", countryOfOrigin: "KR" }, {}],
    ["adult tags if adult content isn't included", { tags: ADULT_TAGS }, { tags: ["Travel"] }],
    ["adult content if the server's settings hide it", { isAdult: true, tags: ADULT_TAGS }, { tags: ["Travel"] }],
])("ignores %s", (_, changes, others) => {
    // The heading must ignore hidden filters too. Otherwise the first case would end in "from
    // Fall".
    const heading = changes.type === "manga" ? "Highest rated manga" : "Highest rated shows"
    expect(prepare(changes)).toEqual({ heading, sort: ["SCORE_DESC"], isAdult: false, others })
})

// The last case shows what doesn't count as a filter: the type, an empty title, an empty list and
// the default sorting.
test.each<[Partial<AdvancedSearchFilters>, boolean]>([
    [{ title: "kites" }, true],
    [{ sorting: ["TRENDING_DESC"] }, true],
    [{ genre: ["Drama"] }, true],
    [{ tags: ["Travel"] }, true],
    [{ status: ["FINISHED"] }, true],
    [{ format: "TV" }, true],
    [{ season: "FALL" }, true],
    [{ year: "2020" }, true],
    [{ minScore: "8" }, true],
    [{ isAdult: true }, true],
    [{ type: "manga", countryOfOrigin: "KR" }, true],
    [{ type: "manga", title: "", genre: [], sorting: ["SCORE_DESC"] }, false],
])("with %j, there are filters to reset: %s", (changes, expected) => {
    expect(isAnyFilterSet({ ...DEFAULT_FILTERS, ...changes })).toBe(expected)
})

test("searches for adult content and its tags", () => {
    // Adult tags stay only if both the filter and the server's setting, the second argument, allow
    // them.
    expect(prepare({ isAdult: true, tags: ADULT_TAGS }, true)).toMatchObject({
        isAdult: true,
        others: { tags: ADULT_TAGS },
    })
})
