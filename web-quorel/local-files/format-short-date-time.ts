const SHORT: Intl.DateTimeFormatOptions = { dateStyle: "short", timeStyle: "short" }

/** In the way of the user's own language. */
export function formatShortDateTime(timestamp: string | number): string {
    return new Date(timestamp).toLocaleString(undefined, SHORT)
}
