import type { BuiltInTorrentDetails } from "@/core/records/torrent-client"
import { TableCell, TableHead } from "../table/table"
import { WindowedTable } from "./windowed-table"

export function PeersTab({ peers }: { peers: NonNullable<BuiltInTorrentDetails["peers"]> }) {
    return (
        <WindowedTable
            items={peers}
            keyOf={({ address }, place) => `${address} ${place}`}
            usualRowHeight={41}
            emptyText="No connected peers."
            titles={
                <>
                    <TableHead>Address</TableHead>
                    <TableHead>Client</TableHead>
                </>
            }
        >
            {({ address, client }) => (
                <>
                    <TableCell className="wrap-anywhere tabular-nums">{address || "Unknown"}</TableCell>
                    <TableCell className="wrap-anywhere">{client || "Unknown"}</TableCell>
                </>
            )}
        </WindowedTable>
    )
}
