const DATE_TIME = new Intl.DateTimeFormat(undefined, { dateStyle: "medium", timeStyle: "short" })

export function formatAddedAt(addedAt: string | null | undefined): string {
    const date = new Date(addedAt || Number.NaN)
    return Number.isNaN(date.getTime()) ? "Unknown" : DATE_TIME.format(date)
}

/** Formats a progress between 0 and 1 as a percentage. */
export const formatProgress = (progress: number | null | undefined) => `${((progress ?? 0) * 100).toFixed(1)}%`
