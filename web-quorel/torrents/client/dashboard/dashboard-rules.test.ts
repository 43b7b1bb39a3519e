import { expect, it } from "vitest"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { countTorrents, filterTorrents, TORRENT_STATUS_FILTERS } from "./torrent-filters"
import { formatSpeed, parseSpeed } from "./transfer-speed"

it('the "inactive" filter counts torrents with errors, but doesn\'t list them', () => {
    const statuses = ["paused", "paused", "paused", "queued", "queued", "error", "downloading"] as const
    const torrents = statuses.map((status): TorrentClientTorrent => ({ status, name: "a" }))
    const counts = TORRENT_STATUS_FILTERS.map((filter) => countTorrents(torrents, filter))
    expect(counts).toEqual([7, 1, 0, 3, 1, 6])
    expect(filterTorrents(torrents, "inactive", "")).toHaveLength(5)
})

it("finds torrents by hash, and by name regardless of case", () => {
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
])("parses %s", (text, bytes) => {
    expect(parseSpeed(text)).toBe(bytes)
})

it.each([
    [0, "0 KB/s"],
    [0.5, "0 B/s"],
    [1536, "2 KB/s"],
    [1_048_575, "1024 KB/s"],
    [1_572_864, "1.5 MB/s"],
])("formats %s bytes as %s", (bytes, text) => {
    expect(formatSpeed(bytes)).toBe(text)
})
