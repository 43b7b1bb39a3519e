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

/** As small as a badge: "2h ago". For up to a month. */
export function formatShortRelativeTime(date: Date): string {
    return SHORTENINGS.reduce<string>((text, [words, short]) => text.replace(words, short), formatRelativeTime(date))
}
