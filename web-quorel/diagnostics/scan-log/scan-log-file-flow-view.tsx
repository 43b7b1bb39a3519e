import { Droplets, FileSearch, GitCompareArrows, type LucideIcon } from "lucide-react"
import type { ReactNode } from "react"
import { Badge } from "@/ui/feedback/badge"
import { Card } from "@/ui/layout/card"
import { OpenRows } from "../viewer/open-rows"
import type { ScanLogFileFlow } from "./scan-log-file-flow"
import { ScanLogHydratorLine } from "./scan-log-hydrator-line"
import { ScanLogMatcherLine } from "./scan-log-matcher-line"
import { ScanLogParsedFileRow } from "./scan-log-parsed-file-row"

/** Shows how the scanner processed a file. */
export function ScanLogFileFlowView({ flow }: { flow: ScanLogFileFlow }) {
    const { parsingLog, matcherLogs, hydratorLogs, matchResult, hydrationResult, isUnmatched } = flow
    if (!parsingLog && matcherLogs.length === 0 && hydratorLogs.length === 0) {
        return <p className="py-8 text-center text-muted text-sm">No logs found for this file across any phase.</p>
    }
    return (
        <OpenRows>
            <div className="space-y-4">
                {parsingLog && (
                    <ScanLogFlowSection icon={FileSearch} title="Parsing">
                        <ScanLogParsedFileRow line={parsingLog} />
                    </ScanLogFlowSection>
                )}
                {matcherLogs.length > 0 && (
                    <ScanLogFlowSection
                        icon={GitCompareArrows}
                        title="Matcher"
                        badge={
                            matchResult ? (
                                <span className="text-green-300 text-sm">
                                    {`→ ${matchResult.match} [${matchResult.id}] (score: ${matchResult.score})`}
                                </span>
                            ) : (
                                isUnmatched && (
                                    <Badge size="sm" intent="warning">
                                        unmatched
                                    </Badge>
                                )
                            )
                        }
                    >
                        {matcherLogs.map((line) => (
                            <ScanLogMatcherLine key={line.idx} line={line} />
                        ))}
                    </ScanLogFlowSection>
                )}
                {hydratorLogs.length > 0 && (
                    <ScanLogFlowSection
                        icon={Droplets}
                        title="Hydrator"
                        badge={
                            hydrationResult && (
                                <Badge size="sm" intent={hydrationResult.type === "main" ? "success" : "warning"}>
                                    {`${hydrationResult.type} → ep${hydrationResult.episode}`}
                                </Badge>
                            )
                        }
                    >
                        {hydratorLogs.map((line) => (
                            <ScanLogHydratorLine key={line.idx} line={line} />
                        ))}
                    </ScanLogFlowSection>
                )}
            </div>
        </OpenRows>
    )
}

interface ScanLogFlowSectionProps {
    icon: LucideIcon
    title: string
    badge?: ReactNode
    children: ReactNode
}

function ScanLogFlowSection({ icon: Icon, title, badge, children }: ScanLogFlowSectionProps) {
    return (
        <Card>
            <header className="flex flex-wrap items-center gap-2 border-b px-4 py-3">
                <Icon aria-hidden="true" className="size-4 text-muted" />
                <h3 className="font-semibold text-lg">{title}</h3>
                {badge}
            </header>
            <div className="p-3">{children}</div>
        </Card>
    )
}
