import type { AnilistListAnimeVariables, AnilistListMangaVariables } from "@/core/records/anilist-page"
import { type AdvancedSearchFilters, DEFAULT_SORTING } from "./advanced-search-filters"

const MEDIA_PER_PAGE = 48

export function getAnimeVariables(filters: AdvancedSearchFilters): AnilistListAnimeVariables {
    return {
        ...getCommonVariables(filters),
        season: toFilterQueryValue(filters.season),
        seasonYear: toFilterQueryValue(filters.year),
        // The type assertion is needed because values from the URL may be invalid.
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

/**
 * Excludes unreleased media by default when sorting by release date, because they would otherwise come before all
 * released ones.
 */
function getStatuses({ sorting, status }: AdvancedSearchFilters): string[] | undefined {
    const usual = sorting?.includes("START_DATE_DESC") ? ["FINISHED", "RELEASING"] : undefined
    return toFilterQueryValue(status) ?? usual
}

/** Converts a filter for a request: numeric strings become numbers, and empty values become undefined. */
export function toFilterQueryValue(value: string[] | undefined): string[] | undefined
export function toFilterQueryValue(value: string | undefined): string | number | undefined
export function toFilterQueryValue(value: string | string[] | undefined) {
    if (Array.isArray(value)) return value.some(Boolean) ? value : undefined
    const number = Number.parseInt(value ?? "", 10)
    return Number.isNaN(number) ? value || undefined : number
}
