import { useMemo } from "react"
import { SearchableList } from "../viewer/searchable-list"
import type { ScanLogFileFlow } from "./scan-log-file-flow"
import { ScanLogMatcherFileRow } from "./scan-log-matcher-file-row"
import type { FlowTabProps, MatcherFilter } from "./scan-log-tab"

/** If the matcher found nothing for a file but a hook matched it, both "matched" and "unmatched" include the file. */
const FILTERS: { [Filter in MatcherFilter]: (flow: ScanLogFileFlow) => boolean } = {
    all: () => true,
    matched: ({ matchResult }) => !!matchResult,
    unmatched: ({ isUnmatched, matchResult }) => isUnmatched || !matchResult,
    errors: ({ hasError, hasWarning }) => hasError || hasWarning,
}

export function ScanLogMatcherTab({
    flows,
    filter,
    onFilterChange,
    onSelectFile,
    ...list
}: FlowTabProps<MatcherFilter>) {
    const seen = useMemo(() => flows.filter(({ matcherLogs }) => matcherLogs.length > 0), [flows])
    const counts = useMemo(
        () => ({
            matched: seen.filter(FILTERS.matched).length,
            unmatched: seen.filter(FILTERS.unmatched).length,
        }),
        [seen],
    )
    const items = useMemo(() => seen.filter(FILTERS[filter]), [seen, filter])
    return (
        <SearchableList
            {...list}
            items={items}
            getTexts={getTexts}
            placeholder="Search by filename or match..."
            filters={[
                { value: "all", label: "All" },
                { value: "matched", label: `Matched (${counts.matched})` },
                { value: "unmatched", label: `Unmatched (${counts.unmatched})` },
                { value: "errors", label: "Issues" },
            ]}
            filter={filter}
            onFilterChange={onFilterChange}
            unit="files"
        >
            {(flow) => <ScanLogMatcherFileRow flow={flow} onSelectFile={onSelectFile} />}
        </SearchableList>
    )
}

function getTexts({ filename, matchResult }: ScanLogFileFlow): string[] {
    return [filename, matchResult?.match ?? "", matchResult?.id ?? ""]
}
