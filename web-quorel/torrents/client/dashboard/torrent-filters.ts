import { toComparable } from "@/core/browser/comparable-text"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"

type Status = TorrentClientTorrent["status"]

export type TorrentStatusFilter = "all" | "downloading" | "seeding" | "paused" | "active" | "inactive"

interface StatusFilterRules {
    value: TorrentStatusFilter
    label: string
    /** Statuses that the filter lists. Undefined means all. */
    statuses?: Status[]
    /** Statuses that are also included in the filter's count, but not in its list. */
    countedToo?: Status[]
}

export const TORRENT_STATUS_FILTERS: StatusFilterRules[] = [
    { value: "all", label: "All" },
    { value: "downloading", label: "Downloading", statuses: ["downloading"] },
    { value: "seeding", label: "Seeding", statuses: ["seeding"] },
    { value: "paused", label: "Paused", statuses: ["paused"] },
    { value: "active", label: "Active", statuses: ["downloading", "seeding"] },
    { value: "inactive", label: "Inactive", statuses: ["paused", "queued"], countedToo: ["error"] },
]

export function filterTorrents(
    torrents: TorrentClientTorrent[],
    filter: TorrentStatusFilter,
    search: string,
): TorrentClientTorrent[] {
    const { statuses } = TORRENT_STATUS_FILTERS.find(({ value }) => value === filter) ?? {}
    const text = toComparable(search)
    return torrents.filter(
        ({ status, name, hash }) =>
            (!statuses || statuses.includes(status)) &&
            (!text || toComparable(name).includes(text) || hash?.includes(text)),
    )
}

export function countTorrents(torrents: TorrentClientTorrent[], { statuses, countedToo = [] }: StatusFilterRules) {
    if (!statuses) return torrents.length
    return torrents.filter(({ status }) => statuses.includes(status) || countedToo.includes(status)).length
}
