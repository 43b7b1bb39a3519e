import { atom, useAtom } from "jotai"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { AnimeTorrent } from "@/core/records/torrent"

/**
 * The purpose of the torrent search: a download, or a stream for which the user selects a torrent. With "-select-file",
 * the user also selects the file.
 */
export type TorrentSearchDrawerType =
    | "download"
    | "torrentstream-select"
    | "torrentstream-select-file"
    | "debridstream-select"
    | "debridstream-select-file"

/** The purpose of the open torrent search. Undefined while the search is closed. */
export const torrentSearchDrawerTypeAtom = atom<TorrentSearchDrawerType | undefined>(undefined)

/** The episode that the next search starts with. Set it before `torrentSearchDrawerTypeAtom`. */
export const torrentSearchEpisodeNumberAtom = atom<number | undefined>(undefined)

/** The episode for which the user selects a torrent, or a torrent's file, to stream. */
export const torrentSearchStreamEpisodeAtom = atom<AnimeEntryEpisode | null>(null)

/** Whether the selected episode has an AniDB number, which the server needs to find the episode in a torrent. */
export const canStreamSelectedEpisodeAtom = atom((get) => !!get(torrentSearchStreamEpisodeAtom)?.aniDBEpisode)

export const CANT_STREAM_EPISODE = "This episode can't be streamed: it has no metadata."

export function useTorrentSearchStreamEpisode() {
    const [torrentSearchStreamEpisode, setTorrentSearchStreamEpisode] = useAtom(torrentSearchStreamEpisodeAtom)
    return { torrentSearchStreamEpisode, setTorrentSearchStreamEpisode }
}

export const selectedTorrentsAtom = atom<AnimeTorrent[]>([])

/** Whether the dialog that asks for the download folder is open. */
export const torrentConfirmationModalOpenAtom = atom(false)

/** The torrent for which the user selects a file to stream. */
export const torrentForFileSelectionAtom = atom<AnimeTorrent | undefined>(undefined)

/** The torrent for which the user selects files to download. */
export const torrentFileSelectionDownloadAtom = atom<{ torrent: AnimeTorrent; destination?: string } | undefined>(
    undefined,
)
