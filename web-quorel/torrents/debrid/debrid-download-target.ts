import { atom } from "jotai"
import type { DebridTorrentItem } from "@/core/records/debrid"

/** The item whose download dialog is open. */
export const debridDownloadTargetAtom = atom<DebridTorrentItem | null>(null)
