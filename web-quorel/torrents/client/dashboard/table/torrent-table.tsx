import { type Dispatch, memo, type SetStateAction, useRef } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { TovContextMenu } from "@/entry/media/tov-context-menu"
import { Checkbox } from "@/ui/fields/checkbox"
import { useScrollToTop } from "@/ui/foundation/use-scroll-to-top"
import { ContextMenuTrigger } from "@/ui/overlays/context-menu"
import { check, NOTHING_SELECTED, selectForContextMenu, type TorrentSelection, toggleFocus } from "../torrent-selection"
import { Table, TableBody, TableHead, TableHeader, TableRow } from "./table"
import { TorrentColumnTitles } from "./torrent-columns"
import { TorrentMenu } from "./torrent-menu"
import { TorrentRow } from "./torrent-row"

type ChangeSelection = Dispatch<SetStateAction<TorrentSelection>>

export interface TorrentTableProps {
    /** The torrents on the current page. */
    torrents: TorrentClientTorrent[]
    /** The filtered torrents on all pages. */
    filtered: TorrentClientTorrent[]
    /** Identifies the current filter, search and page. When it changes, the table scrolls to its first row. */
    view: string
    selection: TorrentSelection
    changeSelection: ChangeSelection
    /** Called when the user clicks a row. */
    onInspect: () => void
}

export function TorrentTable({ torrents, filtered, view, selection, changeSelection, onInspect }: TorrentTableProps) {
    const { selected, focused } = selection
    const scroller = useRef<HTMLDivElement>(null)
    useScrollToTop(scroller, view)
    const hashes = filtered.map(({ hash }) => hash ?? "")

    function selectAll(isOn: boolean) {
        changeSelection(({ focused }) => ({ selected: isOn ? new Set(hashes) : NOTHING_SELECTED.selected, focused }))
    }
    return (
        <>
            {/* Limit the height, so that the details below the table stay reachable. */}
            <Table
                containerRef={scroller}
                containerClass="max-h-[max(24rem,60dvh)] overflow-y-auto"
                className="min-w-[1400px]"
            >
                <TableHeader>
                    <TableRow className="border-b-0 border-l-2 border-l-transparent hover:bg-transparent">
                        <TableHead className="w-11">
                            <Checkbox
                                aria-label="Select all"
                                value={hashes.length > 0 && hashes.every((hash) => selected.has(hash))}
                                disabled={!hashes.length}
                                onValueChange={(value) => selectAll(value === true)}
                            />
                        </TableHead>
                        <TorrentColumnTitles />
                    </TableRow>
                </TableHeader>
                <TableBody>
                    {torrents.map((torrent) => (
                        <TorrentTableRow
                            key={torrent.hash}
                            torrent={torrent}
                            selected={selected.has(torrent.hash ?? "")}
                            focused={torrent.hash === focused}
                            changeSelection={changeSelection}
                            onInspect={onInspect}
                        />
                    ))}
                </TableBody>
            </Table>
            {!filtered.length && (
                <p className="px-4 py-12 text-center text-muted text-sm">No torrents match this view.</p>
            )}
        </>
    )
}

interface TorrentTableRowProps {
    torrent: TorrentClientTorrent
    selected: boolean
    focused: boolean
    changeSelection: ChangeSelection
    onInspect: () => void
}

const TorrentTableRow = memo(function TorrentTableRow({
    torrent,
    changeSelection,
    onInspect,
    ...state
}: TorrentTableRowProps) {
    const hash = torrent.hash ?? ""
    return (
        <TovContextMenu content={<TorrentMenu torrent={torrent} />}>
            <ContextMenuTrigger asChild>
                <TorrentRow
                    torrent={torrent}
                    {...state}
                    onSelect={(isOn) => changeSelection((selection) => check(selection, hash, isOn))}
                    onFocus={() => {
                        changeSelection((selection) => toggleFocus(selection, hash))
                        onInspect()
                    }}
                    onRightClick={() => changeSelection((selection) => selectForContextMenu(selection, hash))}
                />
            </ContextMenuTrigger>
        </TovContextMenu>
    )
})
