/**
 * Formats a timestamp as a short local date and time.
 */
const SHORT: Intl.DateTimeFormatOptions = { dateStyle: "short", timeStyle: "short" }

export function formatShortDateTime(timestamp: string | number): string {
    return new Date(timestamp).toLocaleString(undefined, SHORT)
}
