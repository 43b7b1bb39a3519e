/** Labels of the sort button, in the order in which it cycles through the sort orders. */
export const TORRENT_SORTS = {
    newest: "Newest",
    oldest: "Oldest",
    name: "Name (A-Z)",
    "name-desc": "Name (Z-A)",
}

export type TorrentSort = keyof typeof TORRENT_SORTS

export function nextSort(sort: TorrentSort): TorrentSort {
    const sorts = Object.keys(TORRENT_SORTS) as TorrentSort[]
    return sorts[(sorts.indexOf(sort) + 1) % sorts.length] as TorrentSort
}
