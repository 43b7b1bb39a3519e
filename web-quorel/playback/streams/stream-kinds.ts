import { atom, type PrimitiveAtom } from "jotai"
import { storedAtom } from "@/core/state/stored-atom"
import type { TorrentSearchDrawerType } from "@/torrents/torrent-search-state"
import type { AutoplayInfo } from "./autoplay-info"

/** Where a stream's torrent is: with others who share it, or with the user's debrid service. */
export type StreamKind = "torrent" | "debrid"

/** The server chooses the torrent. */
export const torrentstreamAutoSelectAtom = atom(false)
export const debridstreamAutoSelectAtom = atom(false)

/** The user chooses the torrent, the server the episode's file in it. */
export const torrentstreamAutoSelectFileAtom = storedAtom("tov-torrentstream-auto-select-file", true)
/** The same, whatever the key says. */
export const debridstreamAutoSelectFileAtom = storedAtom("tov-debridstream-manually-select-file", false)

interface StreamKindFacts {
    autoSelectAtom: PrimitiveAtom<boolean>
    autoSelectFileAtom: typeof torrentstreamAutoSelectFileAtom
    autoplayType: NonNullable<AutoplayInfo["type"]>
    /** What the search for a torrent opens as. */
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
