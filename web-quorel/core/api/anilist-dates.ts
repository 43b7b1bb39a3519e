import type { AnilistDate } from "../records/anime-media"

/**
 * The day itself, as "2024-03-05T00:00:00.000Z", whatever the time zone. A date without its year gives nothing; neither
 * does one without its month, unless `unknownMonth` stands in for it.
 */
export function anilistDateToText(date: AnilistDate | null | undefined, unknownMonth?: number): string | undefined {
    const month = date?.month || unknownMonth
    if (!date?.year || !month) return undefined
    return new Date(Date.UTC(date.year, month - 1, date.day || 1)).toISOString()
}

/** Midnight here of the day with which a date text begins: what a date field shows. */
export function anilistDateToLocalDate(text: string): Date {
    const [year = Number.NaN, month = Number.NaN, day = Number.NaN] = text.split(/[-+ :T]/).map(Number)
    return new Date(year, month - 1, day)
}

/** The day that a date field shows. */
export function localDateToAnilistDate(date: Date | null | undefined): AnilistDate | undefined {
    return date ? { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() } : undefined
}
