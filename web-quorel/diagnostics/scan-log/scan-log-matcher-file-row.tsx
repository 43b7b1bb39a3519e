import { ArrowRight, CircleCheck, TriangleAlert } from "lucide-react"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { OpenableRow } from "../viewer/open-rows"
import { FullFlowButton, type SelectFile } from "./full-flow-button"
import type { ScanLogFileFlow } from "./scan-log-file-flow"
import { ScanLogMatcherLine } from "./scan-log-matcher-line"

const GOOD_SCORE = 15
const FAIR_SCORE = 10

export function ScanLogMatcherFileRow({ flow, onSelectFile }: { flow: ScanLogFileFlow; onSelectFile: SelectFile }) {
    const { filename, matcherLogs, matchResult, hasError, isUnmatched } = flow
    return (
        <OpenableRow
            rowKey={filename}
            className={cn(isUnmatched && "border-orange-400/50", hasError && "border-red-400/50")}
            headerClass="flex-wrap"
            header={
                <>
                    {matchResult ? (
                        <CircleCheck aria-label="Matched" className="size-4 shrink-0 text-green-400" />
                    ) : (
                        <TriangleAlert aria-label="Not matched" className="size-4 shrink-0 text-orange-400" />
                    )}
                    <span className="min-w-40 flex-1 truncate font-mono text-xs">{filename}</span>
                    {matchResult && <MatchResult {...matchResult} />}
                    {isUnmatched && (
                        <Badge size="sm" intent="warning">
                            unmatched
                        </Badge>
                    )}
                    {hasError && (
                        <Badge size="sm" intent="alert">
                            error
                        </Badge>
                    )}
                    <Badge size="sm">{matcherLogs.length} logs</Badge>
                </>
            }
        >
            {() => (
                <>
                    <FullFlowButton filename={filename} onSelectFile={onSelectFile} />
                    <div>
                        {matcherLogs.map((line) => (
                            <ScanLogMatcherLine key={line.idx} line={line} />
                        ))}
                    </div>
                </>
            )}
        </OpenableRow>
    )
}

function MatchResult({ id, match, score }: NonNullable<ScanLogFileFlow["matchResult"]>) {
    return (
        <>
            <ArrowRight aria-hidden="true" className="size-4 shrink-0 text-muted" />
            <span className="max-w-50 truncate">{match}</span>
            <Badge size="sm" intent="primary">
                {id}
            </Badge>
            <Badge size="sm" intent={score >= GOOD_SCORE ? "success" : score >= FAIR_SCORE ? "warning" : "alert"}>
                score: {score}
            </Badge>
        </>
    )
}
