import { atom } from "jotai"
import type { DebridTorrentItem } from "@/core/records/debrid"

/** Whose download the user is asked about. */
export const debridDownloadTargetAtom = atom<DebridTorrentItem | null>(null)
