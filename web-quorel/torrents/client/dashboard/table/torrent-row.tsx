import { type ComponentProps, type MouseEvent, memo } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { Checkbox } from "@/ui/fields/checkbox"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { TableCell, TableRow } from "./table"
import { TorrentCells } from "./torrent-columns"

export type TorrentRowProps = Omit<ComponentProps<"tr">, "onSelect" | "onFocus"> & {
    torrent: TorrentClientTorrent
    selected: boolean
    focused: boolean
    onSelect: (selected: boolean) => void
    onFocus: () => void
    /** Called before the context menu opens. */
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
