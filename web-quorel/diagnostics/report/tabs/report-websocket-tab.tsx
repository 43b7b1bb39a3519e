import { useMemo, useState } from "react"
import type { WebsocketLogEntry } from "@/core/records/issue-report"
import { Badge } from "@/ui/feedback/badge"
import { OpenableRow } from "../../viewer/open-rows"
import { SearchableList } from "../../viewer/searchable-list"
import { readTime } from "../report-event"
import { prettyJsonText } from "./pretty-json-text"
import { type ReportListProps, toRows } from "./report-list"
import { ReportTextBlock } from "./report-text-block"
import { formatReportTime } from "./report-time"

type Entry = { [Member in keyof WebsocketLogEntry]?: WebsocketLogEntry[Member] | null }
type Row = { id: number; entry: Entry }

const FILTERS = [
    { value: "all", label: "All" },
    { value: "incoming", label: "Incoming" },
    { value: "outgoing", label: "Outgoing" },
] as const

export function ReportWebsocketTab({ entries, ...list }: ReportListProps & { entries: Entry[] }) {
    const [filter, setFilter] = useState<(typeof FILTERS)[number]["value"]>("all")
    const rows = useMemo(() => toRows(entries), [entries])
    const items = useMemo(
        () => rows.filter(({ entry }) => filter === "all" || entry.direction === filter),
        [rows, filter],
    )
    return (
        <SearchableList
            {...list}
            items={items}
            getTexts={getTexts}
            placeholder="Search WebSocket events..."
            filters={[...FILTERS]}
            filter={filter}
            onFilterChange={setFilter}
            unit="events"
        >
            {(row) => <MessageRow {...row} />}
        </SearchableList>
    )
}

function getTexts({ entry: { eventType, payload } }: Row): string[] {
    return [eventType ?? "", JSON.stringify(payload) ?? ""]
}

function MessageRow({ id, entry: { timestamp, direction, eventType, payload } }: Row) {
    const isIncoming = direction === "incoming"
    return (
        <OpenableRow
            rowKey={id}
            header={
                <>
                    <span className="text-muted text-xs tabular-nums">{formatReportTime(readTime(timestamp))}</span>
                    <Badge size="sm" tag intent={isIncoming ? "info" : "success"}>
                        {isIncoming ? "↓ IN" : "↑ OUT"}
                    </Badge>
                    <span className="min-w-0 flex-1 truncate font-mono text-xs">{eventType}</span>
                </>
            }
        >
            {() => (
                <ReportTextBlock className="max-h-75">{prettyJsonText(JSON.stringify(payload) ?? "")}</ReportTextBlock>
            )}
        </OpenableRow>
    )
}
