import { ArrowDown, ArrowUp, type LucideIcon } from "lucide-react"
import { TableHead } from "./table"

interface TorrentColumn {
    title: string
    /** Tells two columns of the same title apart. */
    icon?: LucideIcon
    label?: string
    className?: string
}

/** After the checkboxes' column; the name has what the others leave. */
const TORRENT_COLUMNS: TorrentColumn[] = [
    { title: "Name" },
    { title: "Status", className: "w-28" },
    { title: "Size", className: "w-22 text-right" },
    { title: "Seeds / Peers", className: "w-26 text-right" },
    { title: "Speed", icon: ArrowDown, label: "Download speed", className: "w-24 text-right" },
    { title: "Speed", icon: ArrowUp, label: "Upload speed", className: "w-24 text-right" },
    { title: "ETA", className: "w-24 text-right" },
    { title: "Ratio", className: "w-16 text-right" },
    { title: "Date added", className: "w-44" },
    { title: "Save path", className: "w-48" },
]

/** The titles above the cells of `TorrentRow`, but for that of its checkbox. */
export function TorrentColumnTitles() {
    return TORRENT_COLUMNS.map(({ title, icon: Icon, label, className }) => (
        <TableHead key={label ?? title} aria-label={label} className={className}>
            {Icon && <Icon className="mr-1 inline size-3.5 align-[-0.15em]" />}
            {title}
        </TableHead>
    ))
}
