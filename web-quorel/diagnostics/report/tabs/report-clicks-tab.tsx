import { MousePointerClick } from "lucide-react"
import type { ClickLogEntry } from "@/core/records/issue-report"
import { Badge } from "@/ui/feedback/badge"
import { SearchableList } from "../../viewer/searchable-list"
import { readTime } from "../report-event"
import type { ReportListProps } from "./report-list"
import { formatReportTime } from "./report-time"

type Entry = { [Member in keyof ClickLogEntry]?: ClickLogEntry[Member] | null }

const LONGEST_TEXT = 80

export function ReportClicksTab({ entries, ...list }: ReportListProps & { entries: Entry[] }) {
    return (
        <SearchableList {...list} items={entries} getTexts={getTexts} placeholder="Search clicks..." unit="clicks">
            {({ timestamp, element, text, pageUrl }) => (
                <div className="flex items-center gap-2 rounded-lg border px-3 py-2 text-sm">
                    <MousePointerClick aria-hidden="true" className="size-4 shrink-0 text-muted" />
                    <span className="text-muted text-xs tabular-nums">{formatReportTime(readTime(timestamp))}</span>
                    <Badge size="sm" tag>
                        {element}
                    </Badge>
                    <span className="min-w-0 flex-1 truncate">{text ? `"${text.slice(0, LONGEST_TEXT)}"` : "—"}</span>
                    <span className="max-w-60 truncate text-muted text-xs">{pageUrl}</span>
                </div>
            )}
        </SearchableList>
    )
}

function getTexts({ text, element, pageUrl }: Entry): string[] {
    return [text ?? "", element ?? "", pageUrl ?? ""]
}
