import { CircleCheck } from "lucide-react"
import { getMemberText } from "../viewer/member-text"
import { SearchableList } from "../viewer/searchable-list"
import { ScanLogIssueRow } from "./scan-log-issue-row"
import type { ScanLogLine } from "./scan-log-line"
import { ScanLogParsedFileRow } from "./scan-log-parsed-file-row"
import type { ScanLogTabProps } from "./scan-log-tab"

type LineTabProps = ScanLogTabProps & { lines: ScanLogLine[] }

export function ScanLogParsedFilesTab({ lines, search, onSearchChange, onSelectFile }: LineTabProps) {
    return (
        <SearchableList
            items={lines}
            getTexts={getFileTexts}
            placeholder="Search parsed files..."
            search={search}
            onSearchChange={onSearchChange}
            unit="files"
        >
            {(line) => <ScanLogParsedFileRow line={line} onSelectFile={onSelectFile} />}
        </SearchableList>
    )
}

export function ScanLogIssuesTab({ lines, search, onSearchChange }: LineTabProps) {
    return (
        <SearchableList
            items={lines}
            getTexts={getIssueTexts}
            placeholder="Search issues..."
            search={search}
            onSearchChange={onSearchChange}
            unit="issues"
            emptyNote={
                <p className="flex items-center justify-center gap-2 py-8 text-muted text-sm">
                    <CircleCheck aria-hidden="true" className="size-4 text-green-400" />
                    No issues found
                </p>
            }
        >
            {(line) => <ScanLogIssueRow line={line} />}
        </SearchableList>
    )
}

function getFileTexts({ filename = "", raw }: ScanLogLine): string[] {
    return [filename, getMemberText(raw.path)]
}

function getIssueTexts({ filename = "", message = "", raw }: ScanLogLine): string[] {
    return [filename, message, JSON.stringify(raw)]
}
