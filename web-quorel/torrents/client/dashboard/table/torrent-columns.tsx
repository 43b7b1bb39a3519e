import { ArrowDown, ArrowUp, type LucideIcon } from "lucide-react"
import { memo, type ReactNode } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { cn } from "@/ui/foundation/class-names"
import { formatAddedAt } from "../torrent-texts"
import { shortenPath } from "./shorten-path"
import { TableCell, TableHead } from "./table"
import { TorrentName } from "./torrent-name"
import { TorrentStatusBadge } from "./torrent-status-badge"

interface TorrentColumn {
    title: string
    /** Distinguishes columns with the same title, such as download and upload speed. */
    icon?: LucideIcon
    label?: string
    width?: string
    /** Class of the header cell and the body cells. */
    className?: string
    cell: (torrent: TorrentClientTorrent) => ReactNode
}

const FIGURE = "text-right tabular-nums whitespace-nowrap"

/** The columns after the checkbox. The name column takes the remaining width. */
const TORRENT_COLUMNS: TorrentColumn[] = [
    { title: "Name", cell: (torrent) => <TorrentName {...torrent} /> },
    {
        title: "Status",
        width: "w-28",
        cell: ({ status, forceStart }) => <TorrentStatusBadge status={status} forceStart={forceStart} />,
    },
    { title: "Size", width: "w-22", className: FIGURE, cell: ({ size }) => size },
    {
        title: "Seeds / Peers",
        width: "w-26",
        className: FIGURE,
        cell: ({ seeds, peers }) => `${seeds ?? 0} / ${peers ?? 0}`,
    },
    {
        title: "Speed",
        icon: ArrowDown,
        label: "Download speed",
        width: "w-24",
        className: FIGURE,
        cell: ({ downSpeed }) => downSpeed,
    },
    {
        title: "Speed",
        icon: ArrowUp,
        label: "Upload speed",
        width: "w-24",
        className: FIGURE,
        cell: ({ upSpeed }) => upSpeed,
    },
    { title: "ETA", width: "w-24", className: FIGURE, cell: ({ eta }) => eta },
    { title: "Ratio", width: "w-16", className: FIGURE, cell: ({ ratio }) => (ratio ?? 0).toFixed(2) },
    {
        title: "Date added",
        width: "w-44",
        cell: ({ addedAt }) => <p className="whitespace-nowrap text-muted-highlight">{formatAddedAt(addedAt)}</p>,
    },
    {
        title: "Save path",
        width: "w-48",
        cell: ({ contentPath }) => (
            <p title={contentPath ?? undefined} className="truncate text-muted-highlight">
                {shortenPath(contentPath, 45)}
            </p>
        ),
    },
]

export function TorrentColumnTitles() {
    return TORRENT_COLUMNS.map(({ title, icon: Icon, label, width, className }) => (
        <TableHead key={label ?? title} aria-label={label} className={cn(className, width)}>
            {Icon && <Icon className="mr-1 inline size-3.5 align-[-0.15em]" />}
            {title}
        </TableHead>
    ))
}

/** Memoized, because a poll returns the same object for a torrent that hasn't changed. */
export const TorrentCells = memo(function TorrentCells({ torrent }: { torrent: TorrentClientTorrent }) {
    return TORRENT_COLUMNS.map(({ title, label, className, cell }) => (
        <TableCell key={label ?? title} className={className}>
            {cell(torrent)}
        </TableCell>
    ))
})
