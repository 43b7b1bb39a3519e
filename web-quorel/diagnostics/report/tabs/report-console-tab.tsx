import { useMemo, useState } from "react"
import type { ConsoleLogEntry } from "@/core/records/issue-report"
import { cn } from "@/ui/foundation/class-names"
import { LevelBadge, LevelDot } from "../../viewer/level-marks"
import { OpenableRow } from "../../viewer/open-rows"
import { SearchableList } from "../../viewer/searchable-list"
import { readTime } from "../report-event"
import { type ReportListProps, toRows } from "./report-list"
import { ReportTextBlock } from "./report-text-block"
import { formatReportTime } from "./report-time"

type Entry = { [Member in keyof ConsoleLogEntry]?: ConsoleLogEntry[Member] | null }
type Row = { id: number; entry: Entry }

const LONGEST_BEGINNING = 200

const LOOKS = {
    error: { row: "border-red-400/50", text: "text-red-300" },
    warn: { row: "border-orange-400/50", text: "text-orange-300" },
    log: undefined,
}

export function ReportConsoleTab({ entries, ...list }: ReportListProps & { entries: Entry[] }) {
    const [filter, setFilter] = useState<"all" | ConsoleLogEntry["type"]>("all")
    const rows = useMemo(() => toRows(entries), [entries])
    const count = (wanted: string) => rows.filter(({ entry }) => entry.type === wanted).length
    const items = useMemo(() => rows.filter(({ entry }) => filter === "all" || entry.type === filter), [rows, filter])
    return (
        <SearchableList
            {...list}
            items={items}
            getTexts={getTexts}
            placeholder="Search console logs..."
            filters={[
                { value: "all", label: "All" },
                { value: "error", label: `Errors (${count("error")})` },
                { value: "warn", label: `Warnings (${count("warn")})` },
                { value: "log", label: "Logs" },
            ]}
            filter={filter}
            onFilterChange={setFilter}
            unit="entries"
        >
            {(row) => <ConsoleRow {...row} />}
        </SearchableList>
    )
}

function getTexts({ entry: { content } }: Row): string[] {
    return [content ?? ""]
}

function ConsoleRow({ id, entry: { type, timestamp, content, pageUrl } }: Row) {
    const look = LOOKS[type ?? "log"]
    return (
        <OpenableRow
            rowKey={id}
            hasChevron={false}
            className={look?.row}
            header={
                <>
                    <LevelDot level={type === "error" || type === "warn" ? type : "debug"} />
                    <span className="text-muted text-xs tabular-nums">{formatReportTime(readTime(timestamp))}</span>
                    <LevelBadge level={type ?? ""} />
                    <span className={cn("min-w-0 flex-1 truncate font-mono text-xs", look?.text)}>
                        {content?.slice(0, LONGEST_BEGINNING)}
                    </span>
                </>
            }
        >
            {() => (
                <>
                    <ReportTextBlock className="max-h-none">{content ?? ""}</ReportTextBlock>
                    <p className="wrap-anywhere text-muted text-xs">{pageUrl}</p>
                </>
            )}
        </OpenableRow>
    )
}
