import { atom, type PrimitiveAtom } from "jotai"
import { storedAtom } from "@/core/state/stored-atom"
import type { TorrentSearchDrawerType } from "@/torrents/torrent-search-state"
import type { AutoplayInfo } from "./autoplay-info"

/** How a torrent is streamed: from BitTorrent peers or through the user's debrid service. */
export type StreamKind = "torrent" | "debrid"

/** Whether the server selects the torrent. */
export const torrentstreamAutoSelectAtom = atom(false)
export const debridstreamAutoSelectAtom = atom(false)

/** Whether the server selects the episode's file in a torrent that the user selected. */
export const torrentstreamAutoSelectFileAtom = storedAtom("tov-torrentstream-auto-select-file", true)
/** Like `torrentstreamAutoSelectFileAtom`: true means that the server selects the file, despite the storage key. */
export const debridstreamAutoSelectFileAtom = storedAtom("tov-debridstream-manually-select-file", false)

interface StreamKindFacts {
    autoSelectAtom: PrimitiveAtom<boolean>
    autoSelectFileAtom: typeof torrentstreamAutoSelectFileAtom
    autoplayType: NonNullable<AutoplayInfo["type"]>
    /** Types of torrent search to open, depending on whether the user also selects a file. */
    search: { withoutFile: TorrentSearchDrawerType; withFile: TorrentSearchDrawerType }
}

export const STREAM_KINDS: Record<StreamKind, StreamKindFacts> = {
    torrent: {
        autoSelectAtom: torrentstreamAutoSelectAtom,
        autoSelectFileAtom: torrentstreamAutoSelectFileAtom,
        autoplayType: "torrentstream",
        search: { withoutFile: "torrentstream-select", withFile: "torrentstream-select-file" },
    },
    debrid: {
        autoSelectAtom: debridstreamAutoSelectAtom,
        autoSelectFileAtom: debridstreamAutoSelectFileAtom,
        autoplayType: "debridstream",
        search: { withoutFile: "debridstream-select", withFile: "debridstream-select-file" },
    },
}
