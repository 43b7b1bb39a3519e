import { type FormatDistanceToNowOptions, formatDistanceToNow, isValid } from "date-fns"

/** Formats a date relative to now, such as "in 3 days". Returns "N/A" if the date is missing or invalid. */
export function formatRelativeTime(
    date: Date | string | number | null | undefined,
    options?: FormatDistanceToNowOptions,
): string {
    const moment = new Date(date ?? Number.NaN)
    return isValid(moment) ? formatDistanceToNow(moment, { addSuffix: true, ...options }) : "N/A"
}
