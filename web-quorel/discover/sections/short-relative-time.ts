import { formatRelativeTime } from "@/ui/dates/format-relative-time"

const SHORTENINGS = [
    ["less than a", "1"],
    ["about ", ""],
    [" minutes", "m"],
    [" minute", "m"],
    [" hours", "h"],
    [" hour", "h"],
    [" days", "d"],
    [" day", "d"],
] as const

/** Formats a time relative to now, such as "2h ago". Months and years aren't abbreviated. */
export function formatShortRelativeTime(date: Date): string {
    return SHORTENINGS.reduce<string>((text, [words, short]) => text.replace(words, short), formatRelativeTime(date))
}
