import { type FormatDistanceToNowOptions, formatDistanceToNow, isValid } from "date-fns"

/** How long ago or how far ahead the date is, in words: "in 3 days". */
export function formatRelativeTime(
    date: Date | string | number | null | undefined,
    options?: FormatDistanceToNowOptions,
): string {
    const moment = new Date(date ?? Number.NaN)
    return isValid(moment) ? formatDistanceToNow(moment, { addSuffix: true, ...options }) : "N/A"
}
