import { type ComponentProps, type MouseEvent, memo } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { ProgressBar } from "@/ui/feedback/progress-bar"
import { Checkbox } from "@/ui/fields/checkbox"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { formatAddedAt, formatProgress } from "../torrent-texts"
import { shortenPath } from "./shorten-path"
import { TableCell, TableRow } from "./table"
import { TorrentStatusBadge } from "./torrent-status-badge"

export type TorrentRowProps = Omit<ComponentProps<"tr">, "onSelect" | "onFocus"> & {
    torrent: TorrentClientTorrent
    selected: boolean
    focused: boolean
    onSelect: (selected: boolean) => void
    onFocus: () => void
    /** Before the menu opens. */
    onRightClick: (event: MouseEvent<HTMLTableRowElement>) => void
}

export function TorrentRow({
    torrent,
    selected,
    focused,
    onSelect,
    onFocus,
    onRightClick,
    onClick,
    onContextMenu,
    className,
    ...rest
}: TorrentRowProps) {
    return (
        <TableRow
            {...rest}
            data-state={selected ? "selected" : undefined}
            onClick={(event) => {
                onFocus()
                onClick?.(event)
            }}
            onContextMenu={(event) => {
                onRightClick(event)
                onContextMenu?.(event)
            }}
            className={cn(
                className,
                "cursor-pointer border-l-2 border-l-transparent",
                focused && "border-l-brand bg-black/50",
            )}
        >
            <SelectionCell name={torrent.name ?? ""} selected={selected} onSelect={useLatestCallback(onSelect)} />
            <TorrentCells torrent={torrent} />
        </TableRow>
    )
}

interface SelectionCellProps {
    name: string
    selected: boolean
    onSelect: (selected: boolean) => void
}

const SelectionCell = memo(function SelectionCell({ name, selected, onSelect }: SelectionCellProps) {
    return (
        <TableCell onClick={(event) => event.stopPropagation()} className="cursor-default">
            <Checkbox
                aria-label={`Select ${name}`}
                value={selected}
                onValueChange={(value) => onSelect(value === true)}
            />
        </TableCell>
    )
})

const FIGURE = "text-right tabular-nums whitespace-nowrap"

/** A poll hands out the same record again when nothing about a torrent has changed. */
const TorrentCells = memo(function TorrentCells({ torrent }: { torrent: TorrentClientTorrent }) {
    const { status, contentPath } = torrent
    return (
        <>
            <TableCell>
                <NameAndProgress torrent={torrent} />
            </TableCell>
            <TableCell>
                <TorrentStatusBadge status={status} forceStart={torrent.forceStart} />
            </TableCell>
            <TableCell className={FIGURE}>{torrent.size}</TableCell>
            <TableCell className={FIGURE}>
                {torrent.seeds ?? 0} / {torrent.peers ?? 0}
            </TableCell>
            <TableCell className={FIGURE}>{torrent.downSpeed}</TableCell>
            <TableCell className={FIGURE}>{torrent.upSpeed}</TableCell>
            <TableCell className={FIGURE}>{torrent.eta}</TableCell>
            <TableCell className={FIGURE}>{(torrent.ratio ?? 0).toFixed(2)}</TableCell>
            <TableCell className="whitespace-nowrap text-muted-highlight">{formatAddedAt(torrent.addedAt)}</TableCell>
            <TableCell title={contentPath ?? undefined} className="truncate text-muted-highlight">
                {shortenPath(contentPath, 45)}
            </TableCell>
        </>
    )
})

const BAR_COLORS: Record<string, string> = { seeding: "bg-blue-400", paused: "bg-gray-500", error: "bg-red-400" }

function NameAndProgress({
    torrent: { name, status, progress, error, contentPath },
}: {
    torrent: TorrentClientTorrent
}) {
    const detail = error || contentPath || undefined
    return (
        <>
            <p title={name ?? undefined} className="truncate font-medium">
                {name}
            </p>
            <ProgressBar
                size="xs"
                value={Math.min(100, Math.max(0, (progress ?? 0) * 100))}
                aria-label="Progress"
                className="my-1.5"
                indicatorClass={BAR_COLORS[status ?? ""]}
            />
            <p className="flex gap-1 text-muted text-xs">
                <span className="tabular-nums">{formatProgress(progress)}</span>
                <span>·</span>
                <span title={detail} className={cn("min-w-0 truncate", error && "text-red-300")}>
                    {error || shortenPath(contentPath)}
                </span>
            </p>
        </>
    )
}
