/*
 * Reduces the parsed log lines to one set of totals in a single pass. Issue counts and file names
 * are collected from the lines themselves, while durations and media counts come from summary
 * lines found through a lookup by context and message. After the loop, totals that are still zero
 * are filled in from the collected file names.
 */
import { isMatchLine, type ScanLogLine } from "./scan-log-line"

export interface ScanLogStats {
    totalFiles: number
    matchedFiles: number
    unmatchedFiles: number
    errorCount: number
    warningCount: number
    matcherDuration?: string
    hydratorDuration?: string
    fetchedMediaCount: number
    unknownMediaCount: number
    tokenIndexSize: number
}

/** Functions that read statistics from certain lines. Each key consists of the line's context and message. */
const SUMMARIES: { [line: string]: (raw: ScanLogLine["raw"]) => Partial<ScanLogStats> } = {
    "Matcher: Finished matching process": ({ ms, files, unmatched }) => ({
        matcherDuration: formatDuration(ms),
        totalFiles: toCount(files),
        unmatchedFiles: toCount(unmatched),
    }),
    "MediaFetcher: Finished creating media fetcher": ({ allMediaCount, unknownMediaCount }) => ({
        fetchedMediaCount: toCount(allMediaCount),
        unknownMediaCount: toCount(unknownMediaCount),
    }),
    "MediaContainer: Created media container": ({ tokenIndexSize }) => ({ tokenIndexSize: toCount(tokenIndexSize) }),
    "FileHydrator: Finished metadata hydration": ({ ms }) => ({ hydratorDuration: formatDuration(ms) }),
}

export function computeScanLogStats(lines: ScanLogLine[]): ScanLogStats {
    const stats: ScanLogStats = {
        totalFiles: 0,
        matchedFiles: 0,
        unmatchedFiles: 0,
        errorCount: 0,
        warningCount: 0,
        fetchedMediaCount: 0,
        unknownMediaCount: 0,
        tokenIndexSize: 0,
    }
    // Sets, because one file can appear on several lines but must count once.
    const seen = new Set<string>()
    const matched = new Set<string>()
    for (const line of lines) {
        const { level, context, filename, message, raw } = line
        if (level === "error") stats.errorCount++
        if (level === "warn") stats.warningCount++
        if (filename && context === "Matcher") seen.add(filename)
        if (filename && isMatchLine(line)) matched.add(filename)
        // Lines without a summary function yield undefined, which `Object.assign` ignores. If a
        // summary occurs twice, the later line wins.
        Object.assign(stats, SUMMARIES[`${context}: ${message}`]?.(raw))
        if (message === "Scan completed" && raw.count) stats.totalFiles = toCount(raw.count)
    }
    stats.matchedFiles = matched.size
    // Must run before the next line, which subtracts from this total. With 10 files seen, 7
    // matched and no logged totals, this gives 10 total and 3 unmatched.
    stats.totalFiles ||= seen.size
    stats.unmatchedFiles ||= stats.totalFiles - stats.matchedFiles
    return stats
}

/**
 * Missing or non-numeric values become 0, so the sums never turn into NaN.
 */
function toCount(value: unknown): number {
    return Number(value) || 0
}

/**
 * Returns undefined for a missing or zero duration.
 */
function formatDuration(ms: unknown): string | undefined {
    return ms ? `${ms}ms` : undefined
}
