import { expect, it } from "vitest"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { pageItems } from "./table/page-items"
import { countTorrents, filterTorrents, TORRENT_STATUS_FILTERS } from "./torrent-filters"
import { formatSpeed, parseSpeed } from "./transfer-speed"

it("counts broken torrents as inactive, and doesn't list them there", () => {
    const statuses = ["paused", "paused", "paused", "queued", "queued", "error", "downloading"] as const
    const torrents = statuses.map((status): TorrentClientTorrent => ({ status, name: "a" }))
    const counts = TORRENT_STATUS_FILTERS.map((filter) => countTorrents(torrents, filter))
    expect(counts).toEqual([7, 1, 0, 3, 1, 6])
    expect(filterTorrents(torrents, "inactive", "")).toHaveLength(5)
})

it("finds names in any case, and hashes", () => {
    const torrents = [
        { name: "xAbC", hash: "1" },
        { name: "葬送", hash: "9abc" },
        { name: "other", hash: "2" },
    ]
    expect(filterTorrents(torrents, "all", "ABC")).toEqual(torrents.slice(0, 2))
    expect(filterTorrents([{ hash: "7" }], "all", "")).toHaveLength(1)
})

it.each([
    ["1.5 MB/s", 1_572_864],
    ["300KB/s", 307_200],
    ["1.2.3 gb", 1.2 * 1024 ** 3],
    ["12 B/s", 12],
    ["fast", 0],
    ["", 0],
])("reads %s", (text, bytes) => {
    expect(parseSpeed(text)).toBe(bytes)
})

it.each([
    [0, "0 KB/s"],
    [0.5, "0 B/s"],
    [1536, "2 KB/s"],
    [1_048_575, "1024 KB/s"],
    [1_572_864, "1.5 MB/s"],
])("writes %s bytes as %s", (bytes, text) => {
    expect(formatSpeed(bytes)).toBe(text)
})

it.each([
    [1, 10, "1 2 3 4 … 10"],
    [5, 10, "1 … 4 5 6 … 10"],
    [9, 10, "1 … 7 8 9 10"],
    [4, 6, "1 … 3 4 5 6"],
    [2, 5, "1 2 3 4 5"],
])("on page %i of %i, offers %s", (current, count, items) => {
    expect(
        pageItems(current, count)
            .join(" ")
            .replaceAll(/gap-\w+/g, "…"),
    ).toBe(items)
})
