import { format, parseISO } from "date-fns"

const LONGEST_CAPTION_NAME = 28

export function shortenName(name: string): string {
    return name.length > LONGEST_CAPTION_NAME ? `${name.slice(0, LONGEST_CAPTION_NAME)}...` : name
}

/** Returns the day of the month from a date such as "2024-03-05". */
export function dayNumber(date: string): number {
    return Number(date.slice(-2))
}

/** Formats a date such as "2024-03-05" with a date-fns pattern. */
export function formatDay(date: string, pattern: string): string {
    return format(parseISO(date), pattern)
}
