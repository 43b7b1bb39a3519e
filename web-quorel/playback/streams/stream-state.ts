import { atom } from "jotai"
import type { DebridStreamState } from "@/core/records/debrid"
import type { TorrentstreamLoadingData } from "@/core/records/torrent-stream"

// How far the server is with the stream that was asked for. One listener writes it, for whoever shows it.

/** What the server does until the torrent plays. */
export const torrentstreamLoadingStateAtom = atom<TorrentstreamLoadingData["state"]>(undefined)
/** A torrent's stream is there, whether it plays or not. */
export const torrentstreamLoadedAtom = atom(false)
/** While a debrid stream is prepared. */
export const debridStreamStateAtom = atom<DebridStreamState | undefined>(undefined)
export const streamStatusPillMinimizedAtom = atom(true)
