import type { BuiltInTorrentDetails, TorrentClientTorrent } from "@/core/records/torrent-client"
import { formatAddedAt, formatProgress } from "../torrent-texts"
import { formatByteSize } from "./format-byte-size"
import { TorrentDetailsItem } from "./torrent-details-item"

export interface GeneralTabProps {
    torrent: TorrentClientTorrent
    totals: BuiltInTorrentDetails["torrent"]
}

export function GeneralTab({ torrent, totals }: GeneralTabProps) {
    return (
        <dl className="grid grid-cols-2 gap-x-4 gap-y-5 md:grid-cols-4">
            <TorrentDetailsItem label="Progress" value={formatProgress(torrent.progress)} />
            <TorrentDetailsItem label="Status" value={torrent.status ?? ""} />
            <TorrentDetailsItem label="Downloaded" value={formatByteSize(totals?.downloaded)} />
            <TorrentDetailsItem label="Uploaded" value={formatByteSize(totals?.uploaded)} />
            <TorrentDetailsItem label="Save path" value={torrent.contentPath ?? ""} wide disableCapitalize />
            <TorrentDetailsItem label="Date added" value={formatAddedAt(torrent.addedAt)} disableCapitalize />
            <TorrentDetailsItem
                label="Queue position"
                value={String((torrent.queueIndex ?? 0) + 1)}
                disableCapitalize
            />
        </dl>
    )
}
