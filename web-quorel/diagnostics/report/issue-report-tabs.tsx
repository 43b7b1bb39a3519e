/*
 * Shows a report as a row of tabs with the content of the chosen one below. The report is turned
 * into a timeline, and the statistics are computed from both, so each step runs again only when
 * its input changes. The chosen tab, the search text and the server log setting are kept here
 * rather than in the tabs, because a tab's content is unmounted when the user leaves it.
 */
import {
    Activity,
    CirclePlay,
    FileSearch,
    Image,
    LayoutDashboard,
    type LucideIcon,
    MousePointerClick,
    Network,
    Radio,
    Server,
    SquareTerminal,
} from "lucide-react"
import { useMemo, useState } from "react"
import { StaticTabs } from "@/ui/navigation/static-tabs"
import { summarizeIssueReport } from "./issue-report-stats"
import type { ParsedIssueReport } from "./read-issue-report"
import { buildReportTimeline } from "./report-timeline"
import { ReportClicksTab } from "./tabs/report-clicks-tab"
import { ReportConsoleTab } from "./tabs/report-console-tab"
import { ReportNetworkTab } from "./tabs/report-network-tab"
import { ReportOverviewTab } from "./tabs/report-overview-tab"
import { ReportScanLogsTab } from "./tabs/report-scan-logs-tab"
import { ReportScreenshotsTab } from "./tabs/report-screenshots-tab"
import { ReportServerLogsTab } from "./tabs/report-server-logs-tab"
import { ReportSessionReplayTab } from "./tabs/report-session-replay-tab"
import { ReportTimelineTab } from "./tabs/report-timeline-tab"
import { ReportWebsocketTab } from "./tabs/report-websocket-tab"

/**
 * Each id needs an entry in `tabs` and a matching line in the returned markup. The compiler
 * doesn't notice if one of them is missing.
 */
type Tab =
    | "overview"
    | "replay"
    | "timeline"
    | "network"
    | "console"
    | "clicks"
    | "websocket"
    | "server"
    | "screenshots"
    | "scanlogs"

interface TabEntry {
    id: Tab
    name: string
    iconType: LucideIcon
    /**
     * Left out for tabs that are offered even if their list is empty.
     */
    isOffered?: boolean
}

/**
 * Stays mounted when another report replaces the current one, so the tab, the search text and the
 * setting carry over to the new report.
 */
export function IssueReportTabs({ report }: { report: ParsedIssueReport }) {
    const [tab, setTab] = useState<Tab>("overview")
    // One text for all lists that can be searched, so a search for "login" under Network still
    // applies after a switch to Timeline.
    const [search, setSearch] = useState("")
    // The replay tab changes this setting, but it applies to the one shared timeline. Turning it
    // off there also removes the server logs from the Timeline tab and from the totals in the
    // overview.
    const [withServerLogs, setWithServerLogs] = useState(true)
    const timeline = useMemo(() => buildReportTimeline(report, withServerLogs), [report, withServerLogs])
    // Must follow the timeline, from which it takes the event, error and warning counts.
    const stats = useMemo(() => summarizeIssueReport(report, timeline), [report, timeline])

    // Built on each render because the names contain the counts of the current report. The order
    // here is the order on the screen.
    const tabs: TabEntry[] = [
        { id: "overview", name: "Overview", iconType: LayoutDashboard },
        { id: "replay", name: "Session Replay", iconType: CirclePlay, isOffered: report.rrwebEvents.length > 0 },
        { id: "timeline", name: "Timeline", iconType: Activity },
        { id: "network", name: `Network (${stats.networkCount})`, iconType: Network },
        { id: "console", name: `Console (${stats.consoleCount})`, iconType: SquareTerminal },
        { id: "clicks", name: `Clicks (${stats.clickCount})`, iconType: MousePointerClick },
        {
            id: "websocket",
            name: `WebSocket (${stats.websocketCount})`,
            iconType: Radio,
            isOffered: stats.websocketCount > 0,
        },
        { id: "server", name: "Server Logs", iconType: Server },
        {
            id: "screenshots",
            name: `Screenshots (${stats.screenshotCount})`,
            iconType: Image,
            isOffered: stats.screenshotCount > 0,
        },
        { id: "scanlogs", name: "Scan Logs", iconType: FileSearch, isOffered: report.scanLogs.length > 0 },
    ]
    // The default makes an entry without `isOffered` count as offered.
    const offered = tabs.filter(({ isOffered = true }) => isOffered)
    // The chosen tab can be missing from a newly loaded report, for example "replay" when that
    // report has no session events. The result is then undefined, so no tab is marked as current
    // and no content is rendered.
    const shown = offered.find(({ id }) => id === tab)?.id
    // Passed to each tab that can be searched, which makes the search text a controlled value
    // there.
    const list = { search, onSearchChange: setSearch }
    const serverLogs = { withServerLogs, onWithServerLogsChange: setWithServerLogs }
    return (
        <div className="select-text">
            <StaticTabs
                aria-label="Issue report"
                className="sticky top-(--title-bar-height) z-20 bg-background py-2"
                items={offered.map(({ id, isOffered, ...item }) => ({
                    ...item,
                    isCurrent: id === shown,
                    // Stores the id only. Whether the tab is shown is worked out again on the next
                    // render.
                    onClick: () => setTab(id),
                }))}
            />
            {shown === "overview" && <ReportOverviewTab report={report} stats={stats} />}
            {shown === "replay" && (
                <ReportSessionReplayTab events={report.rrwebEvents} timeline={timeline} {...serverLogs} />
            )}
            {shown === "timeline" && <ReportTimelineTab timeline={timeline} {...list} />}
            {shown === "network" && <ReportNetworkTab entries={report.networkLogs} {...list} />}
            {shown === "console" && <ReportConsoleTab entries={report.consoleLogs} {...list} />}
            {shown === "clicks" && <ReportClicksTab entries={report.clickLogs} {...list} />}
            {shown === "websocket" && <ReportWebsocketTab entries={report.websocketLogs} {...list} />}
            {shown === "server" && <ReportServerLogsTab text={report.serverLogs ?? ""} {...list} />}
            {shown === "screenshots" && <ReportScreenshotsTab screenshots={report.screenshots} />}
            {shown === "scanlogs" && <ReportScanLogsTab scanLogs={report.scanLogs} />}
        </div>
    )
}
