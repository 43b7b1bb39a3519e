import { Activity, CircleAlert, Clock, Unplug } from "lucide-react"
import { Fragment } from "react"
import { Badge } from "@/ui/feedback/badge"
import { Card } from "@/ui/layout/card"
import { StatCard } from "../../viewer/stat-card"
import { StepChain } from "../../viewer/step-chain"
import type { IssueReportStats } from "../issue-report-stats"
import type { ParsedIssueReport } from "../read-issue-report"
import { readTime } from "../report-event"
import { ReportTextBlock } from "./report-text-block"
import { formatReportTime } from "./report-time"

const MISSING = "—"

export function ReportOverviewTab({ report, stats }: { report: ParsedIssueReport; stats: IssueReportStats }) {
    const { status, unlockedLocalFiles } = report
    const getFailureColor = (count: number) => (count > 0 ? "text-red-400" : "text-muted")
    return (
        <div className="space-y-stack pt-2">
            <div className="grid gap-3 lg:grid-cols-2">
                <ReportInfo report={report} />
                {report.description && (
                    <Card className="space-y-2 p-4">
                        <h2 className="font-semibold text-lg">User Description</h2>
                        <p className="wrap-anywhere whitespace-pre-wrap text-muted-highlight text-sm">
                            {report.description}
                        </p>
                    </Card>
                )}
            </div>
            <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
                <StatCard icon={Activity} label="Total Events" value={stats.totalEvents} colorClass="text-blue-400" />
                <StatCard
                    icon={CircleAlert}
                    label="Errors"
                    value={stats.errorCount}
                    colorClass={getFailureColor(stats.errorCount)}
                />
                <StatCard
                    icon={Unplug}
                    label="Net Errors"
                    value={stats.networkErrors}
                    colorClass={getFailureColor(stats.networkErrors)}
                />
                <StatCard
                    icon={Clock}
                    label="Recording"
                    subText={stats.recordingDuration ?? stats.duration ?? MISSING}
                />
            </div>
            <section className="space-y-3">
                <h2 className="font-semibold text-lg">Events</h2>
                <StepChain steps={listEvents(stats)} />
            </section>
            {status && (
                <section className="space-y-3">
                    <h2 className="font-semibold text-lg">Server status</h2>
                    <ReportTextBlock className="max-h-[40dvh]">{status}</ReportTextBlock>
                </section>
            )}
            {unlockedLocalFiles.length > 0 && (
                <section className="space-y-3">
                    <h2 className="font-semibold text-lg">Unlocked local files ({unlockedLocalFiles.length})</h2>
                    <ul className="max-h-[30dvh] space-y-1 overflow-y-auto rounded-xl border p-3 font-mono text-xs">
                        {unlockedLocalFiles.map(({ path, mediaId }) => (
                            <li key={path} className="wrap-anywhere flex items-center gap-2">
                                {path} <Badge size="sm">{mediaId}</Badge>
                            </li>
                        ))}
                    </ul>
                </section>
            )}
        </div>
    )
}

function ReportInfo({ report }: { report: ParsedIssueReport }) {
    const { appVersion, os, arch, userAgent, createdAt, viewportWidth, viewportHeight } = report
    const rows = [
        ["Version", appVersion || MISSING],
        ["OS", `${os || MISSING} / ${arch || MISSING}`],
        ["User Agent", userAgent || MISSING],
        ["Created", formatReportTime(readTime(createdAt), "yyyy-MM-dd HH:mm:ss")],
        ["Viewport", viewportWidth && `${viewportWidth}×${viewportHeight}`],
    ] as const
    return (
        <Card className="space-y-2 p-4">
            <h2 className="font-semibold text-lg">Report Info</h2>
            <dl className="grid grid-cols-[auto_1fr] gap-x-4 gap-y-1 text-sm">
                {rows.map(
                    ([label, value]) =>
                        value && (
                            <Fragment key={label}>
                                <dt className="text-muted">{label}</dt>
                                <dd className="truncate">{value}</dd>
                            </Fragment>
                        ),
                )}
            </dl>
        </Card>
    )
}

/** Returns event counts by kind. Navigations and screenshots are left out if there are none. */
function listEvents(stats: IssueReportStats) {
    const rare = [
        { label: "Navigations", detail: stats.navigationCount },
        { label: "Screenshots", detail: stats.screenshotCount },
    ]
    return [
        { label: "Clicks", detail: stats.clickCount },
        { label: "Network", detail: `${stats.networkCount} req` },
        { label: "Console", detail: stats.consoleCount },
        { label: "Queries", detail: stats.queryCount },
        ...rare.filter(({ detail }) => detail > 0),
    ]
}
