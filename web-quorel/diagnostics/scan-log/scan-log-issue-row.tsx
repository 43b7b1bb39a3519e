import { cn } from "@/ui/foundation/class-names"
import { LevelBadge } from "../viewer/level-marks"
import { OpenableRow } from "../viewer/open-rows"
import { ScanLogDataGrid } from "./scan-log-data-grid"
import type { ScanLogLine } from "./scan-log-line"

export function ScanLogIssueRow({ line }: { line: ScanLogLine }) {
    const { idx, level, context, filename, message, raw } = line
    const isError = level === "error"
    return (
        <OpenableRow
            rowKey={idx}
            hasChevron={false}
            className={isError ? "border-red-400/50" : "border-orange-400/50"}
            headerClass="flex-wrap"
            header={
                <>
                    <LevelBadge level={level} />
                    {context && <span className="text-muted text-xs">[{context}]</span>}
                    {filename && <span className="max-w-62.5 truncate font-mono text-xs">{filename}</span>}
                    <span className={cn("wrap-anywhere", isError ? "text-red-300" : "text-orange-300")}>{message}</span>
                </>
            }
        >
            {() => <ScanLogDataGrid data={raw} />}
        </OpenableRow>
    )
}
