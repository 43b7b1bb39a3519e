import { expect, test } from "vitest"
import type { AnimeTorrent, ParsedTorrentName } from "@/core/records/torrent"
import type { FoundTorrent } from "./found-torrents"
import { describeNamedResult } from "./result-description"
import { filterTorrentResults, type ResultFilterName } from "./result-filters"
import { sortTorrentResults, type TorrentSortField } from "./result-sorting"

const asResults = (torrents: AnimeTorrent[]): FoundTorrent[] => torrents.map((torrent) => ({ torrent }))
const namesOf = (results: FoundTorrent[]) => results.map(({ torrent }) => torrent.name).join(" ")

test.each<[TorrentSortField, string, string]>([
    ["seeders", "b d a c", "a c b d"],
    ["size", "c b a d", "a d b c"],
    // "c" and "d" have no valid date.
    ["date", "b a c d", "a b c d"],
    ["resolution", "c a b d", "d b a c"],
])("sorts results by %s, and keeps the order of equal ones", (field, descending, ascending) => {
    const results = asResults([
        { name: "a", date: "2024-01-01T00:00:00Z", resolution: "1080p" },
        { name: "b", date: "2024-02-01T00:00:00Z", resolution: "4K", seeders: 9, size: 5 },
        { name: "c", date: "", resolution: "2160p", size: 700 },
        { name: "d", date: "soon", seeders: 9 },
    ])
    expect(namesOf(sortTorrentResults(results, field, "desc"))).toBe(descending)
    expect(namesOf(sortTorrentResults(results, field, "asc"))).toBe(ascending)
    expect(sortTorrentResults(results, null, null)).toBe(results)
})

test.each<[ResultFilterName[], string]>([
    [[], "eac3 dual subs unread"],
    [["audioAc3"], "eac3 unread"],
    [["dubbed"], "dual subs unread"],
    [["dubbed", "videoHevc"], "dual unread"],
    [["videoAv1"], "unread"],
])("the filters %j keep %s", (filters, remaining) => {
    const names: { [hash: string]: ParsedTorrentName } = {
        eac3: { audio_term: ["EAC3"] },
        dual: { audio_term: ["Dual Audio"], video_term: ["10bit", "x265"] },
        subs: { subtitles: ["English Dub"] },
    }
    const results = asResults(["eac3", "dual", "subs", "unread"].map((name) => ({ name, infoHash: name })))
    const read = Object.fromEntries(Object.entries(names).map(([hash, metadata]) => [hash, { metadata }]))
    expect(namesOf(filterTorrentResults(results, read, new Set(filters)))).toBe(remaining)
})

test.each([
    [0, { title: "Episode 2", image: "two.png", isConfirmed: true }],
    [20, { title: "Episode 2", image: "two.png", isConfirmed: false }],
    [21, { title: "Episode 2", image: undefined, isConfirmed: false }],
    [undefined, { title: "Episode 2", image: undefined, isConfirmed: false }],
])("describes episode 14 as episode 2 of a second season at a title distance of %s", (distance, described) => {
    const torrentMetadata = { hash: { distance, metadata: { episode_number: ["14"], release_group: "Harbour" } } }
    const animeMetadata = { episodes: { 2: { episodeNumber: 2, absoluteEpisodeNumber: 14, image: "two.png" } } }
    expect(
        describeNamedResult(
            { torrent: { infoHash: "hash", episodeNumber: -1 } },
            { episodes: 12 },
            { torrentMetadata, animeMetadata },
        ),
    ).toEqual({
        ...described,
        releaseGroup: "Harbour",
        isBatch: false,
    })
})
