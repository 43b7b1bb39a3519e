/*
 * Builds the heading text of a search from its filters. A title, with its words capitalized,
 * replaces the whole description; otherwise the filters become phrases, and empty ones leave no
 * stray spaces.
 */
import type { AdvancedSearchFilters } from "./advanced-search-filters"

const SORTING_WORDS: { [sorting: string]: string } = {
    SCORE_DESC: "Highest rated",
    TRENDING_DESC: "Trending",
    POPULARITY_DESC: "Popular",
    START_DATE_DESC: "Latest",
    EPISODES_DESC: "Most episodes",
    CHAPTERS_DESC: "Most chapters",
}

/** Describes the search, for example as "Trending Action, Comedy shows from Spring 2024". */
export function describeSearch({ title, sorting, genre, type, season, year }: AdvancedSearchFilters): string {
    if (title) return title.replace(/(?<!\S)\p{Ll}/gu, (letter) => letter.toUpperCase())
    const kind = joinWords(SORTING_WORDS[sorting?.[0] ?? ""], genre?.filter(Boolean).join(", "))
    const time = joinWords(season && season.charAt(0).toUpperCase() + season.slice(1).toLowerCase(), year)
    // "Highest rated" fills in only if neither a known sorting nor a genre gave words: the genre
    // Drama alone yields "Drama shows".
    return joinWords(kind || "Highest rated", type === "anime" ? "shows" : "manga", time && `from ${time}`)
}

function joinWords(...words: (string | undefined)[]): string {
    return words.filter(Boolean).join(" ")
}
