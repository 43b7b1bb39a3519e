const SHORT: Intl.DateTimeFormatOptions = { dateStyle: "short", timeStyle: "short" }

/** Formats the date and time for the user's locale. */
export function formatShortDateTime(timestamp: string | number): string {
    return new Date(timestamp).toLocaleString(undefined, SHORT)
}
