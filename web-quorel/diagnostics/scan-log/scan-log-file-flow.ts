import { getMemberText } from "../viewer/member-text"
import { isMatchLine, type ScanLogLine } from "./scan-log-line"

/** How the scanner processed one file, according to its log. */
export interface ScanLogFileFlow {
    filename: string
    parsingLog?: ScanLogLine
    matcherLogs: ScanLogLine[]
    hydratorLogs: ScanLogLine[]
    matchResult?: { id: string; match: string; score: number }
    hydrationResult?: { episode: number; aniDBEpisode: string; type: string }
    hasError: boolean
    hasWarning: boolean
    /** True if the matcher found no match, even if a hook has matched the file. */
    isUnmatched: boolean
}

const FILE_TYPE = "File has been marked as "

export function buildScanLogFileFlows(lines: ScanLogLine[]): ScanLogFileFlow[] {
    const flows = new Map<string, ScanLogFileFlow>()
    const getFlow = (filename: string) => {
        const flow = flows.get(filename) ?? createFlow(filename)
        flows.set(filename, flow)
        return flow
    }
    for (const line of lines) {
        const { context, filename, raw } = line
        if (!filename) continue
        if (!context && raw.path) getFlow(filename).parsingLog = line
        if (context === "Matcher") addMatcherLine(getFlow(filename), line)
        if (context === "FileHydrator") addHydratorLine(getFlow(filename), line)
    }
    return [...flows.values()]
}

function createFlow(filename: string): ScanLogFileFlow {
    return { filename, matcherLogs: [], hydratorLogs: [], hasError: false, hasWarning: false, isUnmatched: false }
}

function addMatcherLine(flow: ScanLogFileFlow, line: ScanLogLine): void {
    flow.matcherLogs.push(line)
    noteLevel(flow, line)
    const { id, match, score } = line.raw
    if (isMatchLine(line)) {
        flow.matchResult = { id: getMemberText(id), match: getMemberText(match), score: Number(score) || 0 }
    }
    if (line.message === "No match found") flow.isUnmatched = true
}

function addHydratorLine(flow: ScanLogFileFlow, line: ScanLogLine): void {
    flow.hydratorLogs.push(line)
    noteLevel(flow, line)
    const hydrated = line.raw.hydrated as { episode?: unknown; aniDBEpisode?: unknown } | undefined
    if (!hydrated) return
    const type = line.message?.includes(FILE_TYPE.trimEnd())
        ? line.message.replace(FILE_TYPE, "")
        : flow.hydrationResult?.type
    flow.hydrationResult = {
        episode: Number(hydrated.episode) || 0,
        aniDBEpisode: getMemberText(hydrated.aniDBEpisode),
        type: type || "unknown",
    }
}

function noteLevel(flow: ScanLogFileFlow, { level }: ScanLogLine): void {
    if (level === "error") flow.hasError = true
    if (level === "warn") flow.hasWarning = true
}
