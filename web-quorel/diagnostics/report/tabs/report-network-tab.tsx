import { useMemo, useState } from "react"
import type { NetworkLogEntry } from "@/core/records/issue-report"
import { Badge } from "@/ui/feedback/badge"
import { OpenableRow } from "../../viewer/open-rows"
import { SearchableList } from "../../viewer/searchable-list"
import { readTime } from "../report-event"
import { isFailure } from "../report-timeline"
import { prettyJsonText } from "./pretty-json-text"
import { type ReportListProps, toRows } from "./report-list"
import { ReportTextBlock } from "./report-text-block"
import { formatReportTime } from "./report-time"

type Entry = { [Member in keyof NetworkLogEntry]?: NetworkLogEntry[Member] | null }
type Row = { id: number; entry: Entry }

export function ReportNetworkTab({ entries, ...list }: ReportListProps & { entries: Entry[] }) {
    const [filter, setFilter] = useState<"all" | "errors">("all")
    const rows = useMemo(() => toRows(entries), [entries])
    const errors = useMemo(() => rows.filter(({ entry }) => isFailure(entry.status)), [rows])
    return (
        <SearchableList
            {...list}
            items={filter === "all" ? rows : errors}
            getTexts={getTexts}
            placeholder="Search network requests..."
            filters={[
                { value: "all", label: `All (${rows.length})` },
                { value: "errors", label: `Errors (${errors.length})` },
            ]}
            filter={filter}
            onFilterChange={setFilter}
            unit="requests"
        >
            {(row) => <RequestRow {...row} />}
        </SearchableList>
    )
}

function getTexts({ entry: { url, method, status } }: Row): string[] {
    return [url ?? "", method ?? "", String(status ?? "")]
}

function RequestRow({ id, entry }: Row) {
    const { timestamp, method, url, status, duration, pageUrl, body, dataPreview } = entry
    return (
        <OpenableRow
            rowKey={id}
            className={isFailure(status) ? "border-red-400/50" : undefined}
            header={
                <>
                    <span className="text-muted text-xs tabular-nums">{formatReportTime(readTime(timestamp))}</span>
                    <Badge size="sm" tag intent={method === "POST" ? "success" : "gray"}>
                        {method}
                    </Badge>
                    <span className="min-w-0 flex-1 truncate font-mono text-xs">{url}</span>
                    <Badge size="sm" intent={isFailure(status) ? "alert" : "gray"}>
                        {status}
                    </Badge>
                    <span className="text-muted text-xs tabular-nums">{duration}ms</span>
                </>
            }
        >
            {() => (
                <>
                    <p className="wrap-anywhere text-muted text-xs">{pageUrl}</p>
                    {body && body !== "null" && (
                        <>
                            <h3 className="font-semibold text-sm">Request Body</h3>
                            <ReportTextBlock>{prettyJsonText(body)}</ReportTextBlock>
                        </>
                    )}
                    {dataPreview && (
                        <>
                            <h3 className="font-semibold text-sm">Response</h3>
                            <ReportTextBlock>{prettyJsonText(dataPreview)}</ReportTextBlock>
                        </>
                    )}
                </>
            )}
        </OpenableRow>
    )
}
