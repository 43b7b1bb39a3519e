/*
 * Turns log entries into text and filters them. The value formatting also feeds the search, so a
 * search looks through the same text that a log row shows for the values.
 */
import { toComparable } from "@/core/browser/comparable-text"
import type { PluginDebugLine } from "@/core/records/plugin-debug-log"

export interface PluginDebugLogEntry extends PluginDebugLine {
    id: number
    extensionId: string
}

/**
 * The type below is derived from this list, so a new level needs adding only here. "all" is a
 * choice for the filter that turns off the level check.
 */
export const DEBUG_LOG_LEVELS = ["all", "log", "info", "warn", "error", "debug"] as const
export type DebugLogLevel = (typeof DEBUG_LOG_LEVELS)[number]

export function formatDebugValue(value: unknown): string {
    if (typeof value === "string") return value
    // JSON.stringify returns undefined for undefined, functions and symbols, so String provides
    // their text.
    return JSON.stringify(value, null, 2) ?? String(value)
}

/** Formats a single value by itself, and several values as a list. */
export function formatDebugValues(values: unknown[]): string {
    if (values.length === 0) return ""
    return formatDebugValue(values.length === 1 ? values[0] : values)
}

export function formatDebugLogLine({ at, level, message }: PluginDebugLogEntry): string {
    return `[${formatMoment(at)}] [${level}] ${message}`
}

function formatMoment(at: string): string {
    const moment = new Date(at)
    // An unreadable time is kept as it was sent, because toISOString throws a RangeError for an
    // invalid date.
    return Number.isNaN(moment.getTime()) ? at : moment.toISOString()
}

export function selectDebugLogs(
    logs: PluginDebugLogEntry[],
    level: DebugLogLevel,
    search: string,
): PluginDebugLogEntry[] {
    // The search and the entry's text both go through toComparable, so that they are compared in
    // the same form. A blank search matches every entry of the level.
    const wanted = toComparable(search.trim())
    return logs.filter((entry) => {
        if (level !== "all" && entry.level !== level) return false
        if (!wanted) return true
        const { message, extensionId, at, values } = entry
        const text = [entry.level, message, extensionId, at, formatDebugValues(values)].join("\n")
        return toComparable(text).includes(wanted)
    })
}
