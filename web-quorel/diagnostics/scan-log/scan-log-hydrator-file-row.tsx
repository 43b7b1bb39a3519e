import { Droplets } from "lucide-react"
import { Badge } from "@/ui/feedback/badge"
import { cn } from "@/ui/foundation/class-names"
import { getMemberText } from "../viewer/member-text"
import { OpenableRow } from "../viewer/open-rows"
import { FullFlowButton, type SelectFile } from "./full-flow-button"
import type { ScanLogFileFlow } from "./scan-log-file-flow"
import { ScanLogHydratorLine } from "./scan-log-hydrator-line"

export function ScanLogHydratorFileRow({ flow, onSelectFile }: { flow: ScanLogFileFlow; onSelectFile: SelectFile }) {
    const { filename, hydratorLogs, hydrationResult, hasError, hasWarning } = flow
    const mediaId = getMemberText(hydratorLogs.at(-1)?.raw.mediaId)
    return (
        <OpenableRow
            rowKey={filename}
            className={cn(hasWarning && "border-orange-400/50", hasError && "border-red-400/50")}
            headerClass="flex-wrap"
            header={
                <>
                    <Droplets aria-hidden="true" className="size-4 shrink-0 text-muted" />
                    <span className="min-w-40 flex-1 truncate font-mono text-xs">{filename}</span>
                    {mediaId && (
                        <Badge size="sm" intent="primary">
                            {mediaId}
                        </Badge>
                    )}
                    {hydrationResult && (
                        <>
                            <Badge size="sm" intent={hydrationResult.type === "main" ? "success" : "info"}>
                                {hydrationResult.type}
                            </Badge>
                            <span className="text-muted-highlight text-xs tabular-nums">
                                ep {hydrationResult.episode}
                                {hydrationResult.aniDBEpisode && ` (${hydrationResult.aniDBEpisode})`}
                            </span>
                        </>
                    )}
                    {hasError && (
                        <Badge size="sm" intent="alert">
                            error
                        </Badge>
                    )}
                    {hasWarning && (
                        <Badge size="sm" intent="warning">
                            warning
                        </Badge>
                    )}
                </>
            }
        >
            {() => (
                <>
                    <FullFlowButton filename={filename} onSelectFile={onSelectFile} />
                    <div>
                        {hydratorLogs.map((line) => (
                            <ScanLogHydratorLine key={line.idx} line={line} />
                        ))}
                    </div>
                </>
            )}
        </OpenableRow>
    )
}
