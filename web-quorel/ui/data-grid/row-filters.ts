import {
    constructFilterFn,
    type FilterFn,
    filterFn_arrIncludesSome,
    filterFn_equals,
    filterFn_equalsString,
    type RowData,
    type TableFeatures,
} from "@tanstack/react-table"
import { isSameDay, isValid } from "date-fns"
import { toComparable } from "@/core/browser/comparable-text"

export interface DateRangeFilterValue {
    start?: Date
    end?: Date
}

/**
 * Whether a date is in the range. Always true if the range has no start or no end. The first and last day are included
 * completely, regardless of the times in the filter.
 */
export function isInDateRange(value: unknown, { start, end }: DateRangeFilterValue): boolean {
    if (!start || !end) return true
    if (!(value instanceof Date || typeof value === "string" || typeof value === "number")) return false
    const date = new Date(value)
    if (!isValid(date)) return false
    return isSameDay(date, start) || isSameDay(date, end) || (date >= start && date <= end)
}

const normalizeText = (value: unknown) => toComparable(String(value).trim())

/** The filter for the search field. It searches only strings and numbers. */
export const SEARCH_FILTER = constructFilterFn({
    resolveFilterValue: normalizeText,
    resolveDataValue: (value) =>
        typeof value === "string" || typeof value === "number" ? normalizeText(value) : undefined,
    filter: (text: string | undefined, search: string) => search === "" || Boolean(text?.includes(search)),
})

/** Filters that columns can select by name in `filterFn`. */
export const NAMED_ROW_FILTERS: Record<string, FilterFn<TableFeatures, RowData>> = {
    equals: filterFn_equals,
    equalsString: filterFn_equalsString,
    arrIncludesSome: filterFn_arrIncludesSome,
    dateRangeFilter: constructFilterFn({ filter: isInDateRange }),
}
