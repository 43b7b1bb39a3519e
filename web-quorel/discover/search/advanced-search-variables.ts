import type { AnilistListAnimeVariables, AnilistListMangaVariables } from "@/core/records/anilist-page"
import { type AdvancedSearchFilters, DEFAULT_SORTING } from "./advanced-search-filters"

const MEDIA_PER_PAGE = 48

export function getAnimeVariables(filters: AdvancedSearchFilters): AnilistListAnimeVariables {
    return {
        ...getCommonVariables(filters),
        season: toFilterQueryValue(filters.season),
        seasonYear: toFilterQueryValue(filters.year),
        // An address may hold any text. The server answers it as it can.
    } as AnilistListAnimeVariables
}

export function getMangaVariables(filters: AdvancedSearchFilters): AnilistListMangaVariables {
    return {
        ...getCommonVariables(filters),
        year: toFilterQueryValue(filters.year),
        countryOfOrigin: toFilterQueryValue(filters.countryOfOrigin),
    } as AnilistListMangaVariables
}

function getCommonVariables(filters: AdvancedSearchFilters) {
    const sorting = toFilterQueryValue(filters.sorting) ?? [DEFAULT_SORTING]
    return {
        perPage: MEDIA_PER_PAGE,
        search: filters.title || undefined,
        genres: toFilterQueryValue(filters.genre),
        tags: toFilterQueryValue(filters.tags),
        format: toFilterQueryValue(filters.format?.toUpperCase()),
        averageScore_greater: toFilterQueryValue(filters.minScore),
        sort: filters.title ? ["SEARCH_MATCH", ...sorting] : sorting,
        status: getStatuses(filters),
        isAdult: filters.isAdult,
    }
}

/** What isn't released yet has the latest dates of all: unless it is asked for, it would hide what is. */
function getStatuses({ sorting, status }: AdvancedSearchFilters): string[] | undefined {
    const usual = sorting?.includes("START_DATE_DESC") ? ["FINISHED", "RELEASING"] : undefined
    return toFilterQueryValue(status) ?? usual
}

/** What a request says of a filter: digits as a number, and nothing of an empty one. */
export function toFilterQueryValue(value: string[] | undefined): string[] | undefined
export function toFilterQueryValue(value: string | undefined): string | number | undefined
export function toFilterQueryValue(value: string | string[] | undefined) {
    if (Array.isArray(value)) return value.some(Boolean) ? value : undefined
    const number = Number.parseInt(value ?? "", 10)
    return Number.isNaN(number) ? value || undefined : number
}
