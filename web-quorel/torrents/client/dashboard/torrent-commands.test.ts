import { expect, it } from "vitest"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import {
    isCommandPossible,
    removalsOf,
    requestForTorrent,
    requestsForSelection,
    type TorrentCommandName,
} from "./torrent-commands"

const torrent = (given: TorrentClientTorrent): TorrentClientTorrent => ({
    hash: "a",
    status: "downloading",
    progress: 0.5,
    size: "1 GB",
    queueIndex: 1,
    contentPath: "/done/a",
    ...given,
})
const moving = torrent({})
const paused = torrent({ hash: "b", status: "paused", contentPath: "/done/b" })
const seeding = torrent({ status: "seeding", progress: 1 })
const withoutMetadata = torrent({ size: "0 B", progress: 0 })

const FOR_ONE: TorrentCommandName[] = [
    "queue-up",
    "queue-down",
    "set-sequential",
    "rename",
    "move-storage",
    "open-folder",
]
const ALL: TorrentCommandName[] = [...FOR_ONE, "resume", "pause", "force-start", "recheck", "reannounce", "remove"]

it.each<[string, TorrentClientTorrent[], number, TorrentCommandName[]]>([
    ["no torrent", [], 3, ALL],
    ["a downloading torrent", [moving], 3, ["resume"]],
    ["a paused torrent", [paused], 3, ["pause"]],
    ["a downloading and a paused torrent", [moving, paused], 3, FOR_ONE],
    ["the first torrent", [torrent({ queueIndex: 0 })], 3, ["resume", "queue-up"]],
    ["the last torrent", [torrent({ queueIndex: 2 })], 3, ["resume", "queue-down"]],
    ["the only torrent", [torrent({ queueIndex: 0 })], 1, ["resume", "queue-up", "queue-down"]],
    ["a seeding torrent", [seeding], 3, ["resume", "force-start", "set-sequential"]],
    ["a torrent without metadata", [withoutMetadata], 3, ["resume", "move-storage", "open-folder", "recheck"]],
    ["a torrent without metadata and another one", [withoutMetadata, moving], 3, ["resume", ...FOR_ONE]],
])("disables inapplicable commands for %s", (_, torrents, listLength, refused) => {
    const impossible = ALL.filter((command) => !isCommandPossible(command, torrents, listLength))
    expect(impossible.toSorted()).toEqual(refused.toSorted())
})

it("adds the path of the torrent's content to removals and, for some commands, to requests from the toolbar", () => {
    expect(requestsForSelection("pause", [moving, paused])).toEqual([
        { action: "pause", hash: "a", dir: "/done/a" },
        { action: "pause", hash: "b", dir: "/done/b" },
    ])
    expect(requestsForSelection("queue-up", [moving])).toEqual([{ action: "queue-up", hash: "a" }])
    expect(requestForTorrent("pause", moving)).toEqual({ action: "pause", hash: "a" })
    expect(removalsOf([paused])).toEqual([{ action: "remove", hash: "b", dir: "/done/b" }])
})

it("disables force start only if it is enabled for all selected torrents", () => {
    const forced = torrent({ hash: "f", forceStart: true })
    expect(requestsForSelection("force-start", [forced, moving])).toMatchObject([{ value: true }, { value: true }])
    expect(requestsForSelection("force-start", [forced])).toMatchObject([{ value: false }])
    expect(requestForTorrent("force-start", forced)).toEqual({ action: "force-start", hash: "f", value: false })
    expect(requestForTorrent("set-sequential", moving)).toEqual({ action: "set-sequential", hash: "a", value: true })
})
