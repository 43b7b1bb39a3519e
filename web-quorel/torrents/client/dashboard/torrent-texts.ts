const DATE_TIME = new Intl.DateTimeFormat(undefined, { dateStyle: "medium", timeStyle: "short" })

/** In the way of the user's own language. */
export function formatAddedAt(addedAt: string | null | undefined): string {
    const date = new Date(addedAt || Number.NaN)
    return Number.isNaN(date.getTime()) ? "Unknown" : DATE_TIME.format(date)
}

/** `progress` counts from 0 to 1. */
export const formatProgress = (progress: number | null | undefined) => `${((progress ?? 0) * 100).toFixed(1)}%`
