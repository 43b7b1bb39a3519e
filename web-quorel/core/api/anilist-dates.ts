import type { AnilistDate } from "../records/anime-media"

/**
 * Returns the date as midnight UTC, such as "2024-03-05T00:00:00.000Z", regardless of the time zone. Undefined if the
 * year is missing, or if the month is missing and `unknownMonth` is omitted.
 */
export function anilistDateToText(date: AnilistDate | null | undefined, unknownMonth?: number): string | undefined {
    const month = date?.month || unknownMonth
    if (!date?.year || !month) return undefined
    return new Date(Date.UTC(date.year, month - 1, date.day || 1)).toISOString()
}

/** Converts a string that starts with a date, such as "2024-03-05", to midnight of that day in the local time zone. */
export function anilistDateToLocalDate(text: string): Date {
    const [year = Number.NaN, month = Number.NaN, day = Number.NaN] = text.split(/[-+ :T]/).map(Number)
    return new Date(year, month - 1, day)
}

export function localDateToAnilistDate(date: Date | null | undefined): AnilistDate | undefined {
    return date ? { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() } : undefined
}
