import { format, parseISO } from "date-fns"

const LONGEST_CAPTION_NAME = 28

export function shortenName(name: string): string {
    return name.length > LONGEST_CAPTION_NAME ? `${name.slice(0, LONGEST_CAPTION_NAME)}...` : name
}

/** The day of the month in a date text. */
export function dayNumber(date: string): number {
    return Number(date.slice(-2))
}

/** A date text in a pattern of date-fns. */
export function formatDay(date: string, pattern: string): string {
    return format(parseISO(date), pattern)
}
