import type { EntryType } from "@/core/records/list-entry"
import type { SelectOption } from "@/ui/fields/select-option"
import { keepOfferedTags } from "../filters/offered-tags"
import {
    ANIME_FORMAT_OPTIONS,
    ANIME_SORTING_OPTIONS,
    MANGA_FORMAT_OPTIONS,
    MANGA_SORTING_OPTIONS,
} from "../media-filter-options"

/** Undefined and empty members don't filter anything. Strings may come from the URL, so they may be invalid. */
export interface AdvancedSearchFilters {
    title?: string
    sorting?: string[]
    status?: string[]
    genre?: string[]
    tags?: string[]
    format?: string
    season?: string
    year?: string
    minScore?: string
    isAdult: boolean
    countryOfOrigin?: string
    type: EntryType
}

export const DEFAULT_FILTERS: AdvancedSearchFilters = { isAdult: false, type: "anime" }
export const DEFAULT_SORTING = "SCORE_DESC"

type OptionsByType = Record<EntryType, SelectOption[]>

export const SORTING_OPTIONS: OptionsByType = { anime: ANIME_SORTING_OPTIONS, manga: MANGA_SORTING_OPTIONS }
export const FORMAT_OPTIONS: OptionsByType = { anime: ANIME_FORMAT_OPTIONS, manga: MANGA_FORMAT_OPTIONS }

const ADDRESS_PARAMETERS = ["sorting", "genre", "status", "format", "season", "year", "type", "tags"]

/** Returns the filters in the URL, or undefined if it contains none. */
export function readAddressFilters(parameters: URLSearchParams): AdvancedSearchFilters | undefined {
    if (!ADDRESS_PARAMETERS.some((name) => parameters.get(name))) return undefined
    const read = (name: string) => parameters.get(name) || undefined
    const readAsList = (name: string) => parameters.getAll(name).filter(Boolean)
    const format = read("format")
    const isManga = format === "MANGA" || read("type") === "manga"
    return {
        sorting: readAsList("sorting"),
        status: readAsList("status"),
        genre: readAsList("genre"),
        tags: readAsList("tags"),
        // In links, `format=MANGA` stands for manga of all formats.
        format: format === "MANGA" ? undefined : format,
        season: read("season"),
        year: read("year"),
        isAdult: false,
        type: isManga ? "manga" : "anime",
    }
}

/**
 * Removes hidden filters, such as the season in a manga search. Otherwise the user couldn't see why there are so few
 * results.
 */
export function removeHiddenFilters(filters: AdvancedSearchFilters, showsAdultContent: boolean): AdvancedSearchFilters {
    const { type, sorting, format, season, countryOfOrigin, tags } = filters
    const isAdult = filters.isAdult && showsAdultContent
    return {
        ...filters,
        isAdult,
        sorting: sorting?.filter((value) => !belongsToOtherType(value, SORTING_OPTIONS, type)),
        format: format && belongsToOtherType(format, FORMAT_OPTIONS, type) ? undefined : format,
        season: type === "anime" ? season : undefined,
        countryOfOrigin: type === "manga" ? countryOfOrigin : undefined,
        tags: keepOfferedTags(tags, isAdult),
    }
}

function belongsToOtherType(value: string, options: OptionsByType, type: EntryType): boolean {
    const isOffered = (offeredFor: EntryType) => options[offeredFor].some((option) => option.value === value)
    return !isOffered(type) && isOffered(type === "anime" ? "manga" : "anime")
}

/** Whether there are filters to reset. Some of them may be hidden, such as the season in a manga search. */
export function isAnyFilterSet(filters: AdvancedSearchFilters): boolean {
    const { sorting, genre, tags, status, type } = filters
    return (
        (!!sorting?.length && sorting[0] !== DEFAULT_SORTING) ||
        [genre, tags, status].some((names) => names?.length) ||
        [filters.title, filters.format, filters.season, filters.year, filters.minScore].some(Boolean) ||
        filters.isAdult ||
        (type === "manga" && !!filters.countryOfOrigin)
    )
}
