import { FileVideoCamera } from "lucide-react"
import { Badge } from "@/ui/feedback/badge"
import { getMemberText } from "../viewer/member-text"
import { OpenableRow } from "../viewer/open-rows"
import { FullFlowButton, type SelectFile } from "./full-flow-button"
import { ScanLogDataGrid } from "./scan-log-data-grid"
import type { ScanLogLine } from "./scan-log-line"

const FOLDER_INDENT = 10

interface ScanLogParsedFileRowProps {
    line: ScanLogLine
    onSelectFile?: SelectFile
}

/** Shows what the scanner has read from the names of a file and its folders. */
export function ScanLogParsedFileRow({ line, onSelectFile }: ScanLogParsedFileRowProps) {
    const { idx, filename = "", raw } = line
    const parsed = toRecord(raw.parsedData)
    const folders = Array.isArray(raw.parsedFolderData) ? raw.parsedFolderData : []
    return (
        <OpenableRow
            rowKey={idx}
            headerClass="flex-wrap"
            header={
                <>
                    <FileVideoCamera aria-hidden="true" className="size-4 shrink-0 text-muted" />
                    <span className="min-w-40 flex-1 truncate font-mono text-xs">{filename}</span>
                    {!!parsed?.title && (
                        <Badge size="sm" className="max-w-full">
                            <span className="truncate">{getMemberText(parsed.title)}</span>
                        </Badge>
                    )}
                    {!!parsed?.season && (
                        <Badge size="sm" intent="blue">
                            S{getMemberText(parsed.season)}
                        </Badge>
                    )}
                    {!!parsed?.episode && <Badge size="sm">{getMemberText(parsed.episode)}</Badge>}
                </>
            }
        >
            {() => (
                <>
                    <FullFlowButton filename={filename} onSelectFile={onSelectFile} />
                    <p className="wrap-anywhere font-mono text-muted-highlight text-xs">{getMemberText(raw.path)}</p>
                    {parsed && (
                        <>
                            <h3 className="font-semibold text-sm">Parsed Data</h3>
                            <ScanLogDataGrid data={parsed} />
                        </>
                    )}
                    {folders.length > 0 && (
                        <h3 className="font-semibold text-sm">
                            {`Folder Data (${folders.length} level${folders.length > 1 ? "s" : ""})`}
                        </h3>
                    )}
                    {folders.map((folder, level) => (
                        <div
                            // biome-ignore lint/suspicious/noArrayIndexKey: the list never changes
                            key={level}
                            className="border-l pl-3"
                            style={{ marginLeft: level * FOLDER_INDENT }}
                        >
                            <ScanLogDataGrid data={toRecord(folder) ?? {}} />
                        </div>
                    ))}
                </>
            )}
        </OpenableRow>
    )
}

function toRecord(value: unknown): { [member: string]: unknown } | undefined {
    return typeof value === "object" && value !== null ? (value as { [member: string]: unknown }) : undefined
}
