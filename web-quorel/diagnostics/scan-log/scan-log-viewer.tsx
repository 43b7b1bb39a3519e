/*
 * Turns the text of a scan log into a tabbed report. The text is parsed once per content, and the
 * statistics, file flows and filtered line lists derived from it are handed to the tabs. Selecting
 * a file in a list replaces the tabs with that file's flow until the user goes back. The current
 * tab, search and filters are stored here, above both views, so they survive that detour.
 */
import { CircleAlert, Droplets, File, FileSearch, GitCompareArrows, LayoutDashboard } from "lucide-react"
import { useMemo, useState } from "react"
import { Button } from "@/ui/feedback/button"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { DocumentPrompt } from "../viewer/document-page"
import { buildScanLogFileFlows } from "./scan-log-file-flow"
import { ScanLogFileFlowView } from "./scan-log-file-flow-view"
import { ScanLogHydratorTab } from "./scan-log-hydrator-tab"
import { isEventLine, isIssueLine, isParsingLine, parseScanLog } from "./scan-log-line"
import { ScanLogIssuesTab, ScanLogParsedFilesTab } from "./scan-log-line-tabs"
import { ScanLogMatcherTab } from "./scan-log-matcher-tab"
import { ScanLogOverviewTab } from "./scan-log-overview-tab"
import { computeScanLogStats } from "./scan-log-stats"
import type { HydratorFilter, MatcherFilter } from "./scan-log-tab"

/**
 * These ids link the tab bar to the panels below, so a new tab needs an entry in `tabs` and a
 * panel as well.
 */
type Tab = "overview" | "parsing" | "matcher" | "hydrator" | "issues"

/** Shows what the scanner did. `content` is the text of the scan log. */
export function ScanLogViewer({ content }: { content: string }) {
    // Typing in the search or switching tabs renders this component again, and the memo avoids
    // parsing the whole log each time.
    const log = useMemo(() => analyse(content), [content])
    const [tab, setTab] = useState<Tab>("overview")
    // Kept here rather than in the tabs, because a tab is unmounted as soon as another one is
    // shown.
    const [search, setSearch] = useState("")
    const [matcherFilter, setMatcherFilter] = useState<MatcherFilter>("all")
    const [hydratorFilter, setHydratorFilter] = useState<HydratorFilter>("all")
    // Undefined means that the tabs are shown. Any string, even an empty one, opens the file view.
    const [selectedFile, setSelectedFile] = useState<string>()

    // The early returns must stay below the hooks, since React needs the same hooks to run in the
    // same order on each render.
    if (!content) return <DocumentPrompt>Load a scan log file to begin analysis</DocumentPrompt>
    if (selectedFile !== undefined) {
        // Finds nothing if the name has no flow in the current log, for example when `content`
        // changes while a file is open. The view then shows a note instead.
        const flow = log.flowByFile.get(selectedFile)
        return (
            <div className="select-text space-y-4">
                <header className="flex items-center gap-3">
                    <Button intent="gray-subtle" size="sm" onClick={() => setSelectedFile(undefined)}>
                        ← Back
                    </Button>
                    <File aria-hidden="true" className="size-4 shrink-0 text-muted" />
                    <h2 className="wrap-anywhere min-w-0 font-mono text-sm">{selectedFile}</h2>
                </header>
                {flow ? (
                    <ScanLogFileFlowView flow={flow} />
                ) : (
                    <p className="py-8 text-center text-muted text-sm">No logs found for this file.</p>
                )}
            </div>
        )
    }

    // The props that the four list tabs have in common. The overview has no search and doesn't get
    // them.
    const list = { search, onSearchChange: setSearch, onSelectFile: setSelectedFile }
    const issueCount = log.stats.errorCount + log.stats.warningCount
    // `as const` keeps the ids as literal types, so that `setTab(id)` accepts them as a `Tab`.
    const tabs = [
        { id: "overview", name: "Overview", iconType: LayoutDashboard },
        { id: "parsing", name: "Parsed Files", iconType: FileSearch },
        { id: "matcher", name: "Matcher", iconType: GitCompareArrows },
        { id: "hydrator", name: "Hydrator", iconType: Droplets },
        { id: "issues", name: `Issues (${issueCount})`, iconType: CircleAlert },
    ] as const
    return (
        <div className="select-text">
            <StaticTabs
                aria-label="Scan log"
                items={tabs.map(({ id, ...item }) => ({ ...item, isCurrent: id === tab, onClick: () => setTab(id) }))}
            />
            {tab === "overview" && <ScanLogOverviewTab stats={log.stats} events={log.eventLines} />}
            {tab === "parsing" && <ScanLogParsedFilesTab lines={log.parsingLines} {...list} />}
            {tab === "matcher" && (
                <ScanLogMatcherTab
                    flows={log.flows}
                    filter={matcherFilter}
                    onFilterChange={setMatcherFilter}
                    {...list}
                />
            )}
            {tab === "hydrator" && (
                <ScanLogHydratorTab
                    flows={log.flows}
                    filter={hydratorFilter}
                    onFilterChange={setHydratorFilter}
                    {...list}
                />
            )}
            {tab === "issues" && <ScanLogIssuesTab lines={log.issueLines} {...list} />}
        </div>
    )
}

/**
 * Parses the text once and derives everything else from the same lines. The map shares its flow
 * objects with `flows` and spares the file view a search through the list.
 */
function analyse(content: string) {
    const lines = parseScanLog(content)
    const flows = buildScanLogFileFlows(lines)
    return {
        stats: computeScanLogStats(lines),
        flows,
        flowByFile: new Map(flows.map((flow) => [flow.filename, flow])),
        parsingLines: lines.filter(isParsingLine),
        eventLines: lines.filter(isEventLine),
        issueLines: lines.filter(isIssueLine),
    }
}
