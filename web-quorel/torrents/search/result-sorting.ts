import { atom, useAtom } from "jotai"
import type { AnimeTorrent } from "@/core/records/torrent"
import { checkedStoredAtom } from "@/core/state/stored-atom"
import type { FoundTorrent } from "./found-torrents"

export const SORT_FIELDS = ["seeders", "size", "date", "resolution"] as const

export type TorrentSortField = (typeof SORT_FIELDS)[number]
export type TorrentSortDirection = "asc" | "desc"

// If null, the results keep their original order.
export const torrentListSortFieldAtom = checkedStoredAtom<TorrentSortField | null>(
    "tov-torrent-list-sort",
    "seeders",
    (stored) => SORT_FIELDS.find((field) => field === stored) ?? null,
)
export const torrentListSortDirectionAtom = checkedStoredAtom<TorrentSortDirection | null>(
    "tov-torrent-list-sort-direction",
    "desc",
    (stored) => (stored === "asc" || stored === "desc" ? stored : null),
)

const sortAtom = atom(
    (get) => ({ sortField: get(torrentListSortFieldAtom), sortDirection: get(torrentListSortDirectionAtom) }),
    (get, set, field: TorrentSortField) => {
        const isActive = get(torrentListSortFieldAtom) === field
        const direction = isActive ? get(torrentListSortDirectionAtom) : null
        set(torrentListSortFieldAtom, direction === "asc" ? null : field)
        set(torrentListSortDirectionAtom, NEXT_DIRECTION[direction ?? "none"])
    },
)

const NEXT_DIRECTION = { none: "desc", desc: "asc", asc: null } as const

/**
 * Returns the sorting and a function that changes it. Selecting the same field again first reverses the order, then
 * removes the sorting.
 */
export function useTorrentListSort() {
    const [sort, handleSortChange] = useAtom(sortAtom)
    return { ...sort, handleSortChange }
}

export function sortTorrentResults(
    results: FoundTorrent[],
    field: TorrentSortField | null,
    direction: TorrentSortDirection | null,
): FoundTorrent[] {
    if (!field || !direction) return results
    const sign = direction === "asc" ? 1 : -1
    return results
        .map((result) => ({ result, key: SORT_KEYS[field](result.torrent) }))
        .sort((a, b) => {
            // Results without a valid date come last in both directions.
            if (Number.isNaN(a.key) || Number.isNaN(b.key))
                return Number(Number.isNaN(a.key)) - Number(Number.isNaN(b.key))
            return sign * (a.key - b.key)
        })
        .map(({ result }) => result)
}

const SORT_KEYS: { [Field in TorrentSortField]: (torrent: AnimeTorrent) => number } = {
    seeders: ({ seeders }) => seeders ?? 0,
    size: ({ size }) => size ?? 0,
    date: ({ date }) => Date.parse(date ?? ""),
    resolution: ({ resolution }) => Number(resolution?.replace(/\D/g, "")) || 0,
}
