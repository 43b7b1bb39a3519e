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

/** Formats a time for small badges, such as "2h ago". Only for times within a month. */
export function formatShortRelativeTime(date: Date): string {
    return SHORTENINGS.reduce<string>((text, [words, short]) => text.replace(words, short), formatRelativeTime(date))
}
