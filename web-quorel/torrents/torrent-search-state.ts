import { atom, useAtom } from "jotai"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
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

/** The episode that a stream is chosen for. */
export const torrentSearchStreamEpisodeAtom = atom<AnimeEntryEpisode | null>(null)

/** The server finds an episode of a torrent by its AniDB number. */
export const canStreamSoughtEpisodeAtom = atom((get) => !!get(torrentSearchStreamEpisodeAtom)?.aniDBEpisode)

export const CANT_STREAM_EPISODE = "This episode can't be streamed: it has no metadata."

export function useTorrentSearchStreamEpisode() {
    const [torrentSearchStreamEpisode, setTorrentSearchStreamEpisode] = useAtom(torrentSearchStreamEpisodeAtom)
    return { torrentSearchStreamEpisode, setTorrentSearchStreamEpisode }
}

export const selectedTorrentsAtom = atom<AnimeTorrent[]>([])

/** Where the selected torrents go is being decided. */
export const torrentConfirmationModalOpenAtom = atom(false)

/** The torrent of which the file to stream is being chosen. */
export const torrentForFileSelectionAtom = atom<AnimeTorrent | undefined>(undefined)

/** The torrent of which the files to download are being chosen. */
export const torrentFileSelectionDownloadAtom = atom<{ torrent: AnimeTorrent; destination?: string } | undefined>(
    undefined,
)
