import { atom } from "jotai"
import type { AnimeTorrent } from "@/core/records/torrent"

/** What the torrent search is for: a download, or a stream of which the torrent, or also its file, is to be chosen. */
export type TorrentSearchDrawerType =
    | "download"
    | "torrentstream-select"
    | "torrentstream-select-file"
    | "debridstream-select"
    | "debridstream-select-file"

/** Opens the torrent search; without a type it is closed. */
export const torrentSearchDrawerTypeAtom = atom<TorrentSearchDrawerType | undefined>(undefined)

/** The episode that the next search begins with. To be set before the type. */
export const torrentSearchEpisodeNumberAtom = atom<number | undefined>(undefined)

export const selectedTorrentsAtom = atom<AnimeTorrent[]>([])
