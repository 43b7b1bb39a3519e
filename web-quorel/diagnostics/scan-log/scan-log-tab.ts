import type { SelectFile } from "./full-flow-button"
import type { ScanLogFileFlow } from "./scan-log-file-flow"

export interface ScanLogTabProps {
    /** Shared by the tabs, so that it is kept when the user switches between them. */
    search: string
    onSearchChange: (search: string) => void
    /** Shows how the scanner processed the file. */
    onSelectFile: SelectFile
}

export interface FlowTabProps<Filter> extends ScanLogTabProps {
    flows: ScanLogFileFlow[]
    filter: Filter
    onFilterChange: (filter: Filter) => void
}

export type MatcherFilter = "all" | "matched" | "unmatched" | "errors"
export type HydratorFilter = "all" | "error" | "warn" | "debug"
