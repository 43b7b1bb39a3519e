import type { SelectFile } from "./full-flow-button"
import type { ScanLogFileFlow } from "./scan-log-file-flow"

/**
 * Props of the tabs that contain a list. The tabs share one search text. `onSelectFile` shows how the scanner processed
 * a file.
 */
export interface ScanLogTabProps {
    search: string
    onSearchChange: (search: string) => void
    onSelectFile: SelectFile
}

export interface FlowTabProps<Filter> extends ScanLogTabProps {
    flows: ScanLogFileFlow[]
    filter: Filter
    onFilterChange: (filter: Filter) => void
}

export type MatcherFilter = "all" | "matched" | "unmatched" | "errors"
export type HydratorFilter = "all" | "error" | "warn" | "debug"
