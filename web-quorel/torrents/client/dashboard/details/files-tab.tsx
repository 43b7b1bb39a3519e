import { memo } from "react"
import type {
    BuiltInTorrentDetails,
    TorrentClientActionRequest,
    TorrentFilePriority,
} from "@/core/records/torrent-client"
import { Button } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { TableCell, TableHead } from "../table/table"
import { formatProgress } from "../torrent-texts"
import { formatByteSize } from "./format-byte-size"
import { WindowedTable } from "./windowed-table"

type Files = NonNullable<BuiltInTorrentDetails["files"]>

interface Commands {
    hash: string
    isPending: boolean
    /** Must be the same function on every render, because the rows are memoized. */
    perform: (request: TorrentClientActionRequest) => void
}

export function FilesTab({ files, ...commands }: Commands & { files: Files }) {
    return (
        <WindowedTable
            items={files}
            keyOf={(file, place) => file.index ?? place}
            usualRowHeight={45}
            emptyText="Waiting for torrent metadata."
            className="min-w-xl"
            titles={
                <>
                    <TableHead>File</TableHead>
                    <TableHead className="w-24 text-right">Progress</TableHead>
                    <TableHead className="w-24 text-right">Size</TableHead>
                    <TableHead className="w-52">Priority</TableHead>
                </>
            }
        >
            {(file) => <FileCells file={file} {...commands} />}
        </WindowedTable>
    )
}

const PRIORITIES: { priority: TorrentFilePriority; label: string }[] = [
    { priority: 0, label: "Skip" },
    { priority: 1, label: "Normal" },
    { priority: 2, label: "High" },
]

const FileCells = memo(function FileCells({ file, hash, isPending, perform }: Commands & { file: Files[number] }) {
    const { index = 0, path, progress, length } = file
    return (
        <>
            <TableCell className={cn("wrap-anywhere", file.priority === 0 && "text-muted")}>{path}</TableCell>
            <TableCell className="text-right tabular-nums">{formatProgress(progress)}</TableCell>
            <TableCell className="text-right tabular-nums">{formatByteSize(length)}</TableCell>
            <TableCell>
                <fieldset aria-label={`Priority of ${path}`} className="-ml-2 flex gap-1">
                    {PRIORITIES.map(({ priority, label }) => (
                        <Button
                            key={priority}
                            size="xs"
                            intent={priority === file.priority ? "white-subtle" : "gray-basic"}
                            aria-pressed={priority === file.priority}
                            disabled={progress === 1 || isPending}
                            onClick={() => perform({ action: "set-file-priority", hash, index: index ?? 0, priority })}
                        >
                            {label}
                        </Button>
                    ))}
                </fieldset>
            </TableCell>
        </>
    )
})
