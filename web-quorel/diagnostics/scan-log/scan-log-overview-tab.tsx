import { CircleAlert, CircleCheck, CircleHelp, Files } from "lucide-react"
import { cn } from "@/ui/foundation/class-names"
import { VirtualList } from "@/ui/layout/virtual-list"
import { LevelBadge } from "../viewer/level-marks"
import { StatCard } from "../viewer/stat-card"
import { StepChain } from "../viewer/step-chain"
import type { ScanLogLine } from "./scan-log-line"
import type { ScanLogStats } from "./scan-log-stats"

export function ScanLogOverviewTab({ stats, events }: { stats: ScanLogStats; events: ScanLogLine[] }) {
    const { totalFiles, matchedFiles, unmatchedFiles, errorCount, warningCount } = stats
    return (
        <div className="space-y-stack pt-4">
            <div className="grid grid-cols-2 gap-3 lg:grid-cols-4">
                <StatCard icon={Files} label="Total Files" value={totalFiles} colorClass="text-blue-400" />
                <StatCard
                    icon={CircleCheck}
                    label="Matched"
                    value={matchedFiles}
                    colorClass="text-green-400"
                    subText={totalFiles > 0 ? `${Math.round((matchedFiles / totalFiles) * 100)}%` : undefined}
                />
                <StatCard
                    icon={CircleHelp}
                    label="Unmatched"
                    value={unmatchedFiles}
                    colorClass={unmatchedFiles > 0 ? "text-orange-400" : "text-muted"}
                />
                <StatCard
                    icon={CircleAlert}
                    label="Issues"
                    value={errorCount + warningCount}
                    colorClass={errorCount > 0 ? "text-red-400" : "text-muted"}
                />
            </div>
            <section className="space-y-3">
                <h2 className="font-semibold text-lg">Pipeline</h2>
                <StepChain
                    steps={[
                        { label: "File Discovery", detail: `${totalFiles} files` },
                        {
                            label: "Media Fetch",
                            detail: `${stats.fetchedMediaCount} media (${stats.unknownMediaCount} new)`,
                        },
                        { label: "Token Index", detail: `${stats.tokenIndexSize} tokens` },
                        { label: "Matcher", detail: stats.matcherDuration ?? "—" },
                        { label: "Hydrator", detail: stats.hydratorDuration ?? "—" },
                    ]}
                />
            </section>
            <section className="space-y-3">
                <h2 className="font-semibold text-lg">Events</h2>
                <VirtualList items={events} usualRowHeight={32} tabIndex={0} className="max-h-[40dvh]">
                    {(line) => <ScanLogEventLine line={line} />}
                </VirtualList>
            </section>
        </div>
    )
}

const FIGURES = [
    ["count", "count="],
    ["startTime", "start="],
    ["duration", "duration="],
] as const

function ScanLogEventLine({ line: { level, context, message, raw } }: { line: ScanLogLine }) {
    return (
        <p
            className={cn(
                "wrap-anywhere flex select-text flex-wrap items-center gap-x-2 px-2 py-1 font-mono text-muted-highlight text-xs",
                level === "error" && "bg-red-500/10 text-red-300",
                level === "warn" && "bg-orange-500/10 text-orange-300",
            )}
        >
            <LevelBadge level={level} />
            {context && <span className="text-muted">[{context}]</span>}
            <span>{message}</span>
            {FIGURES.map(([name, label]) => isPresent(raw[name]) && <span key={name}>{`${label}${raw[name]}`}</span>)}
            {isPresent(raw.ms) && <span>{`${raw.ms}ms`}</span>}
        </p>
    )
}

function isPresent(value: unknown): boolean {
    return value !== undefined && value !== null
}
