import { useMemo } from "react"
import { getMemberText } from "../viewer/member-text"
import { SearchableList } from "../viewer/searchable-list"
import type { ScanLogFileFlow } from "./scan-log-file-flow"
import { ScanLogHydratorFileRow } from "./scan-log-hydrator-file-row"
import type { FlowTabProps, HydratorFilter } from "./scan-log-tab"

const FILTERS = (["all", "error", "warn", "debug"] as const).map((value) => ({ value, label: value }))

export function ScanLogHydratorTab({
    flows,
    filter,
    onFilterChange,
    onSelectFile,
    ...list
}: FlowTabProps<HydratorFilter>) {
    const items = useMemo(
        () =>
            flows.filter(({ hydratorLogs }) => hydratorLogs.some(({ level }) => filter === "all" || level === filter)),
        [flows, filter],
    )
    return (
        <SearchableList
            {...list}
            items={items}
            getTexts={getTexts}
            placeholder="Search by filename or media ID..."
            filters={FILTERS}
            filter={filter}
            onFilterChange={onFilterChange}
            unit="files"
        >
            {(flow) => <ScanLogHydratorFileRow flow={flow} onSelectFile={onSelectFile} />}
        </SearchableList>
    )
}

function getTexts({ filename, hydratorLogs }: ScanLogFileFlow): string[] {
    return [filename, getMemberText(hydratorLogs[0]?.raw.mediaId)]
}
